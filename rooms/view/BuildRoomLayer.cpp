#include "rooms/view/BuildRoomLayer.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/view/BuildItemSprite.h"
#include "rooms/view/RoomBgLayer.h"
#include "rooms/view/RoomMenu.h"
#include "rooms/view/SlotButton.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/MessageNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

BuildRoomLayer* BuildRoomLayer::create(RoomData* room) { return createRef<BuildRoomLayer>(room); }

BuildRoomLayer::~BuildRoomLayer() = default;

bool BuildRoomLayer::init(RoomData* newRoom) {
    if (!Layer::init() || !newRoom || !newRoom->getRoomCfg()) return false;
    room = newRoom;
    room->updateAllUnlockSlotStatus();

    scaleForPad = DeviceUtil::getBuildRoomLayerScale();
    roomBackground = RoomBgLayer::create();
    roomBackground->setPosition(Director::getWindowSize().getMiddle());
    roomBackground->setScale(scaleForPad);
    addChild(roomBackground);
    roomMenu = RoomMenu::create();
    roomBackground->addChild(roomMenu, 101);
    refreshItems();
    refreshSlots();
    return true;
}

BuildMainLayer* BuildRoomLayer::getScreen() const { return dynamic_cast<BuildMainLayer*>(getParent()); }

// Furniture

// Until a slot has a style it shows its old look, if it has one.
void BuildRoomLayer::refreshItems() {
    for (const auto& entry : items) entry.second->removeFromParent();
    items.clear();
    for (const auto& [id, slot] : room->getAllSlots()) {
        const int selected = slot->getSelectSkinID();
        const bool isChosen = slot->getSelectedSkin() && slot->getSlotCfg()->getSkinCfgs().contains(selected);
        addItem(id, isChosen ? selected : 0);
    }
}

void BuildRoomLayer::addItem(int slotID, int skinID) {
    const SlotCfg* slot = room->getRoomCfg()->getSlotCfgs().at(slotID);
    const SkinCfg* skin = slot ? slot->getSkinCfgs().at(skinID) : nullptr;
    const SkinItemCfg* major = skin ? skin->getMajorSkinItem() : nullptr;
    BuildItemSprite* item = BuildItemSprite::create(room, slotID, skinID, SkinItemCfg::kMajorItemID);
    if (!item || !major) return;
    removeItem(slotID);
    items.set(slotID, item);
    item->setPosition(major->getPosition());
    item->setVisible(BuildItemSprite::shouldShow(room, major));
    roomBackground->addChild(item, major->getZOrder());
    for (const auto& entry : item->getShadowItems()) roomBackground->addChild(entry.second);
}

void BuildRoomLayer::removeItem(int slotID) {
    if (BuildItemSprite* old = items.at(slotID)) old->removeFromParent();
    items.remove(slotID);
}

void BuildRoomLayer::reloadOneItem(int slotID) {
    if (BuildItemSprite* item = items.at(slotID)) item->reload();
}

void BuildRoomLayer::refreshOneItemTemp(int slotID, int skinID) {
    if (BuildItemSprite* item = items.at(slotID)) {
        item->setVisible(true);
        item->showAnotherTemp(skinID);
    } else {
        addItem(slotID, skinID);
    }
    if (BuildItemSprite* item = items.at(slotID)) item->startHighLight(skinID);
    if (skinID != SlotData::kNoSkin) showItemsAround(slotID);
    for (const auto& [id, slot] : room->getAllSlots()) {
        if (id != slotID && slot->isActive() && slot->isCopyOf(slotID)) refreshOneItemTemp(id, skinID);
    }
}

// Shows the other furniture as if this slot were furnished: some of it would then be hidden, and some would appear.
void BuildRoomLayer::showItemsAround(int slotID) {
    const auto update = [slotID](Node* node, const SkinItemCfg* cfg) {
        if (!node) return;
        if (cfg->getShowBeforeSlotID() == slotID) node->setVisible(false);
        if (cfg->getShowAfterSlotID() == slotID) node->setVisible(true);
    };
    for (const auto& [id, item] : items) {
        const SlotCfg* slot = room->getRoomCfg()->getSlotCfgs().at(id);
        const SkinCfg* skin = slot->getSkinCfgs().at(item->getSkinID());
        if (!skin) continue;
        for (const auto& [itemID, cfg] : skin->getSkinItemCfgs()) {
            if (itemID == SkinItemCfg::kMajorItemID) update(item, cfg);
            else update(item->getShadowItems().at(itemID), cfg);
        }
    }
}

// Buttons

void BuildRoomLayer::refreshSlots() {
    for (const Buttons* buttons : {&normalButtons, &previewButtons}) {
        for (const auto& entry : *buttons) entry.second->removeFromParent();
    }
    normalButtons.clear();
    previewButtons.clear();
    for (const auto& entry : room->getAllSlots()) {
        if (entry.second->isConstantSlot()) continue;
        addPreviewButton(entry.second->getSlotCfg());
        addNormalButton(entry.second);
    }
    hideButtons(preview ? normalButtons : previewButtons, false);
}

SlotButton* BuildRoomLayer::addButton(const SlotCfg* slot, const std::string& frame,
                                      const std::function<void(Ref*)>& action, Buttons& buttons) {
    SlotButton* button = SlotButton::create(SpriteUtil::createWithSpriteFrameName(frame), nullptr, action);
    button->setPosition(slot->getPosition());
    button->setTag(slot->getID());
    roomMenu->addChild(button, 100, slot->getID());
    buttons.set(slot->getID(), button);
    return button;
}

void BuildRoomLayer::addPreviewButton(const SlotCfg* cfg) {
    constexpr float kScale = 0.85f;
    const SlotData* slot = room->getSlot(cfg->getID());
    SlotButton* button = nullptr;
    if (!slot->isActive()) {
        button = addButton(cfg, "SlotButton/locked.png", [this](Ref* sender) { tipsAction(sender); }, previewButtons);
    } else if (cfg->getUnchangeable() < 1) {
        button = addButton(cfg, "SlotButton/type_" + std::to_string(cfg->getSlotType()) + ".png",
                           [this](Ref* sender) { slotsAction(sender); }, previewButtons);

        // How many of the slot's styles the player has, such as "2/3". The picture of the slash is named "g".
        int styles = 0, owned = 0;
        for (const auto& [id, skin] : slot->getSkinDataLMs()) {
            if (id == 0) continue;
            ++styles;
            owned += skin->isGet();
        }
        if (owned < styles) {
            auto* count = LMLabelSpriteFrame::create(std::to_string(owned) + "g" + std::to_string(styles), "SlotButton/Num/");
            count->setAnchor({0.5f, 0.5f});
            count->setPosition({button->getContentSize().width / 2, px(-24)});
            count->setScale(1.18f);
            button->addChild(count);
        }
    }
    if (!button) return;
    button->setOriginScale(kScale);
    button->setScale(kScale);
}

void BuildRoomLayer::addNormalButton(const SlotData* slot) {
    const SlotCfg* cfg = slot->getSlotCfg();
    const bool lacksStyle = slot->isActive() && cfg->getUnchangeable() < 1 && slot->getSelectSkinID() < 1;
    if (slot->getSlotStatus() != kSlotUnlocked && !lacksStyle) return;
    SlotButton* button = addButton(cfg, "SlotButton/type_" + std::to_string(cfg->getSlotType()) + ".png",
                                   [this](Ref* sender) { slotsAction(sender); }, normalButtons);
    button->setName("Visible");
    if (lacksStyle) {
        ScreenUtil::addPicture(button, "SlotButton/unchoose.png", px(158, 150));
    } else if (DataManager::currentUser()->getCoinData()->getCoinsReal() >= slot->getPrice()) {
        Sprite* light = ScreenUtil::addPicture(button, "SlotButton/light.png", button->getContentSize().getMiddle(), -1);
        light->setBlend(Blend::Additive);
        light->run(Forever::create(RotateBy::create(2, 360)));
    }
}

void BuildRoomLayer::showButtons(const Buttons& buttons, bool animated) {
    for (const auto& entry : buttons) entry.second->show(animated);
}

void BuildRoomLayer::hideButtons(const Buttons& buttons, bool animated, int except) {
    for (const auto& [slotID, button] : buttons) {
        if (slotID != except) button->hide(animated);
    }
}

void BuildRoomLayer::showPreview() {
    if (preview) return;
    preview = true;
    hideButtons(normalButtons, true);
    showButtons(previewButtons, true);
}

void BuildRoomLayer::hidePreview() {
    if (!preview) return;
    preview = false;
    hideButtons(previewButtons, true);
    showButtons(normalButtons, true);
}

void BuildRoomLayer::showAllSlots(bool animated) { showButtons(preview ? previewButtons : normalButtons, animated); }

void BuildRoomLayer::hideAllSlots(bool animated) { hideButtons(preview ? previewButtons : normalButtons, animated); }

void BuildRoomLayer::setRoomMenuEnabled(bool enabled) { roomMenu->setEnabled(enabled); }

void BuildRoomLayer::setRoomTouchEnabled(bool enabled) { roomBackground->setRoomTouchEnabled(enabled); }

// Taps

void BuildRoomLayer::slotsAction(Ref* sender) {
    const auto* button = dynamic_cast<MenuItem*>(sender);
    if (!button) return;
    SoundManager::playButtonEffect();
    const int slotID = button->getTag();
    const bool wasOpen = slotDetail && slotDetail->getTag() == slotID;
    hideSlotDetail();
    if (wasOpen) return;                            // a second tap only closes it

    SlotData* slot = room->getSlot(slotID);
    BuildMainLayer* screen = getScreen();
    if (slot && slot->isActive() && chooseItemCallback) {
        chooseItemCallback(room, slotID);
        hideAllSlots(true);
    } else {
        showSlotDetail(slot);
    }
    if (screen) screen->hidePrompt();
}

void BuildRoomLayer::tipsAction(Ref*) {
    SoundManager::playButtonEffect();
    MessageNode::show("Common.UnlockTips");
}

// In the tutorial the slot is bought when its first style is chosen.
void BuildRoomLayer::buySlotAciton(Ref* sender) {
    SoundManager::playButtonEffect();
    const auto* detail = dynamic_cast<MenuItem*>(sender);
    const int slotID = detail ? detail->getTag() : 0;
    const SlotData* slot = room->getSlot(slotID);
    if (slot && coinUseCallback) {
        BuildMainLayer* screen = getScreen();
        const bool isGuide = screen && screen->getIsGuide();
        if (DataManager::currentUser()->getCoinData()->getCoinsReal() < slot->getPrice()) {
            if (coinNotEnoughCallback) coinNotEnoughCallback();
        } else if (isGuide || room->buySlot(slotID)) {
            if (isGuide) {
                screen->hideGuide();
                roomMenu->setEnabled(false);
            }
            coinUseCallback(slotID);
            hideButtons(normalButtons, true, slotID);
        }
    }
    hideSlotDetail();
}
