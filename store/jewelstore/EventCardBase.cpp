#include "store/jewelstore/EventCardBase.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/PriceTag.h"
#include "store/dialogs/TipBubble.h"
#include "store/iap/IAPProduct.h"
#include "store/jewelstore/StoreCardMotion.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMScrollMenu.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

EventCardBase::EventCardBase() = default;

EventCardBase::~EventCardBase() = default;

bool EventCardBase::init(EventCardType where, IAPProduct* sold, const BuyCallback& callback) {
    if (!Node::init()) return false;
    type = where;
    product = sold;
    buyCallback = callback;
    setCascadesOpacity(true);
    setAnchor({0.5f, 0.5f});
    menu = lumaro2d::LMScrollMenu::create();
    addChild(menu, 10);
    return true;
}

IAPProduct* EventCardBase::getProduct() const { return product; }

void EventCardBase::disableMenu() {
    if (menu) menu->setEnabled(false);
}

void EventCardBase::dismiss() {
    stopActions();
    run(Sequence::create({StoreCardMotion::createLeaving(), RemoveSelf::create()}));
}

void EventCardBase::buttonAction(Ref*) {
    const BuyCallback callback = buyCallback;
    if (callback) callback(this);
}

// Content

void EventCardBase::addBackground(const std::string& frame) {
    Sprite* background = ScreenUtil::addPicture(this, frame, {});
    const Size size = background->getContentSize();
    background->setPosition(size.getMiddle());
    setContentSize(size);
}

PriceTag* EventCardBase::addBuyButton(const Vec2& place, float priceLift) {
    ScaleMenuItem* button = ScreenUtil::createButton("BuyCoinAlert/btn_green_big.png", nullptr,
                                                     [this](Ref* sender) { buttonAction(sender); });
    button->setPosition(place);
    menu->addChild(button);
    const Size size = button->getContentSize();
    PriceTag* price = PriceTag::create(product, size.width * 0.85f);
    price->setUpdatedScale(type == EventCardType::Store ? 0.95f : 0.9f);
    price->setPosition({size.width / 2, size.height / 2 + px(priceLift)});
    button->addChild(price, 1);
    return price;
}

void EventCardBase::addFreeButton(const std::string& folder, const Vec2& place, const Vec2& bubblePlace) {
    if (type != EventCardType::OutOfMoves) return;
    auto* words =
        ScreenUtil::createText("Common.FreeOrigin", {46, {{Thai, 52}}}, TextLook{{255, 255, 255}, {176, 10, 44}, 2});
    Node* row = AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName(folder + "/help.png"), words}, {px(6)});
    row->setRotation(-7);
    ScaleMenuItem* button = ScreenUtil::createButton(folder + "/free_bg.png", row, [this](Ref*) {
        SoundManager::playButtonEffect();
        tip->toggle();
    });
    button->setPosition(place);
    menu->addChild(button);

    auto* text = ScreenUtil::createText("PiggyBankText.Free", 46, TextLook{{188, 109, 32}}, {px(400), px(170)});
    text->setPosition(px(240, 112));
    tip = TipBubble::create("PiggyBankCard/text_bg.png", {0.69f, 1}, text);
    tip->setPosition(bubblePlace);
    addChild(tip, 11);
}

void EventCardBase::hideTip() {
    if (tip) tip->hide();
}
