// The bubble over the button of a slot: what it is, what it costs, and a tap to buy it.

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/SlotData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/view/BuildRoomLayer.h"
#include "rooms/view/RoomMenu.h"
#include "rooms/view/SlotButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr float kMiddle = 455;               // x of the name and the price in the bubble

void BuildRoomLayer::showSlotDetail(SlotData* slot) {
    if (!slot) return;
    if (slotDetail) return hideSlotDetail();
    const SlotButton* button = getSlotButton(slot->getID());
    if (!button) return;

    const Size window = Director::getWindowSize();
    const float highest = roomMenu->toLocal({window.width, window.height - px(220)}).y;
    const bool above = button->getPosition().y + px(370) <= highest;
    const char* frame = above ? "BuildMainLayer/slot_detail_down.png" : "BuildMainLayer/slot_detail_up.png";
    slotDetail = ScaleMenuItem::create(SpriteUtil::createWithSpriteFrameName(frame), nullptr,
                                       [this](Ref* sender) { buySlotAciton(sender); });
    roomMenu->addChild(slotDetail, 101, slot->getID());
    placeSlotDetail(button->getPosition(), above);
    fillSlotDetail(slot, above);
    openSlotDetail();
}

// The bubble stays inside the window. Beside the buttons along the window's edge it also keeps clear of them.
void BuildRoomLayer::placeSlotDetail(const Vec2& button, bool above) {
    const Size window = Director::getWindowSize();
    const float half = px(356), column = px(380) * DeviceUtil::getMainButtonScaleForPad();
    const float left = roomMenu->toLocal({0, 0}).x, right = roomMenu->toLocal({window.width, 0}).x;
    const float clearLeft = left + SafeEdgeUtil::getSafeLeftEdge() + column;
    const float clearRight = right - SafeEdgeUtil::getSafeRightEdge() - column;
    const auto getBottom = [this](const std::function<Vec2()>& provider) {
        return provider ? roomMenu->toLocal(provider()).y : px(2175);
    };
    const float top = above ? button.y + px(370) : button.y + px(99 - 232);

    float x = button.x;
    if (x - half < clearLeft && top > getBottom(leftButtonBottom)) x = clearLeft + half;
    else if (x + half > clearRight && top > getBottom(rightButtonBottom)) x = clearRight - half;
    else if (x + half > right) x = right - half;
    else if (x - half < left) x = left + half;
    slotDetail->setAnchor({0.5f, above ? 0.06f : 0.94f});
    slotDetail->setPosition({x, button.y + px(above ? 117 : -122)});
}

void BuildRoomLayer::fillSlotDetail(const SlotData* slot, bool above) {
    constexpr float kLargest = 62, kSmallest = 30;
    AutoLocalizeLabel* name = nullptr;
    for (float size = kLargest; size >= kSmallest; size -= 2) {
        name = ScreenUtil::createText(slot->getSlotCfg()->getNameTextKey(), size,
                                      TextLook{{255, 255, 255}, {92, 123, 233}, 5});
        if (name->getContentSize().width <= px(390)) break;
    }
    name->setPosition(px(kMiddle, above ? 232 : 205));
    slotDetail->addChild(name);

    Node* price = AutoCenterNode::create(
        {SpriteUtil::createWithSpriteFrameName("BuildMainLayer/silver.png"),
         ScreenUtil::createNumber(std::to_string(slot->getPrice()), 74, TextLook{{186, 86, 6}})},
        {px(15)});
    price->setAnchor({0.5f, 0.5f});
    price->setPosition(px(kMiddle, above ? 108 : 84));
    slotDetail->addChild(price);
}

// A running tutorial goes on when the bubble is open.
void BuildRoomLayer::openSlotDetail() {
    BuildMainLayer* screen = getScreen();
    const bool isGuide = screen && screen->getIsGuide();
    if (isGuide) {
        screen->hideGuide();
        roomMenu->setEnabled(false);
    }
    slotDetail->setCascadesOpacity(true);
    slotDetail->setScale(0);
    slotDetail->setOpacity(0);
    auto* appear = Together::create({Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut), FadeTo::create(0.2f, 255)});
    slotDetail->run(Sequence::create({Ease::create(appear, Easing::sineOut), Call::create([this, isGuide] {
                                          BuildMainLayer* owner = getScreen();
                                          if (!isGuide || !owner) return;
                                          owner->nextGuide();
                                          roomMenu->setEnabled(true);
                                      })}));
}

void BuildRoomLayer::hideSlotDetail() {
    if (!slotDetail) return;
    slotDetail->stopActions();
    slotDetail->setEnabled(false);
    slotDetail->run(Sequence::create(
        {Together::create({ScaleTo::create(0.1f, 0.3f), FadeTo::create(0.1f, 0)}), RemoveSelf::create()}));
    slotDetail = nullptr;
}
