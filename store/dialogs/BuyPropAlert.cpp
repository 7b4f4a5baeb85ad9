#include "store/dialogs/BuyPropAlert.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/data/GameData.h"
#include "services/analytics/TAEventLevel.h"
#include "services/config/DataConfig.h"
#include "services/config/PropCfg.h"
#include "services/save/DataManager.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "services/sound/SoundManager.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr int kSoldTogether = 3;

static TADiamondConsume getPayment(BoostID booster) {
    switch (booster) {
        case kBoostRainbowCandy: return kTAConsumeBooster2;
        case kBoostDoubleButterfly: return kTAConsumeBooster3;
        case kBoostHammer: return kTAConsumeBooster4;
        case kBoostCrossHammer: return kTAConsumeBooster5;
        case kBoostGlove: return kTAConsumeBooster6;
        default: return kTAConsumeOtherBooster;
    }
}

BuyPropAlert* BuyPropAlert::create(BoostID booster, bool isNotice, int style) {
    return createAlert<BuyPropAlert>(booster, isNotice, style);
}

BuyPropAlert::BuyPropAlert(BoostID booster, bool isNotice, int style)
    : SellingAlertBase("AlertBG/BeginLevelAlertBG" + std::to_string(style) + ".webp",
                       {"AlertLayer/Store/BuyPropAlert"}),
      booster(booster),
      isNotice(isNotice),
      style(style) {
    showJewelItem = !isNotice;
}

// Content

void BuyPropAlert::build() {
    const float x = middle();
    const std::string number = std::to_string(booster);
    const TextEffect titleStyle = style == 3   ? TextEffect::SuperHardTitle
                                  : style == 2 ? TextEffect::HardTitle
                                               : TextEffect::Title;
    const TextEffect textStyle = style == 3 ? TextEffect::Crimson : style == 2 ? TextEffect::Purple : TextEffect::Brown;
    addTitle(isNotice ? "PropAlertText.New" : "PropAlertText.Title" + number, isNotice ? 90 : 100, {x, px(1152)},
             titleStyle)->setPerfectWidth(px(808));
    addCloseButton(px(1560, 1115), style > 1 ? "AlertBase/btn_close" + std::to_string(style - 1) + ".png"
                                             : "AlertBase/btn_close.png");

    addAnimation(UISpineFileID::ProductItemLight, "Light1", true, {x, px(700)});
    addPicture("BuyPropAlert/item_" + number + ".png", {x, px(700)});
    if (!isNotice) {
        auto* count = LMLabelSpriteFrame::create("x" + std::to_string(kSoldTogether), "BuyPropAlert/PropNum/");
        count->setAnchor({0.5f, 0.5f});
        count->setPosition(px(1026, 561));
        containerNode->addChild(count);
    }
    AutoLocalizeLabel* text = addText("PropAlertText.Des" + number, 80, textStyle, {x, px(328)}, px(1260));
    text->setLineSpacing(TextSizes(10, {{SimpleChinese, 40}, {TraditionalChinese, 5}, {Russian, 15}}).get());
    // A long text gets smaller, as there is only room for two lines above the button.
    for (int size = 72; size > 30 && text->getLineCount() > 2; size = size * 9 / 10) {
        text->setLanguageFitFontSize(TextSizes(size).createNumber());
    }
    addPrice();
}

void BuyPropAlert::addPrice() {
    const Vec2 place(middle(), px(50));
    const auto buy = [this](Ref* sender) { buyAction(sender); };
    if (isNotice) {
        addButton("AlertBase/btn_green.png", "Common.Button.Continue", {110, {{Russian, 90}}}, TextEffect::GreenButton,
                  place, buy);
        return;
    }
    const TextLook look{{255, 255, 255}, {32, 153, 0}, 6, {48, 128, 4}, 8};
    Node* row = AutoCenterNode::create({SpriteUtil::createWithSpriteFrameName("BuyPropAlert/jewel.png"),
                                        ScreenUtil::createNumber(std::to_string(getPrice()), 110, look)}, {px(30)});
    addButton("AlertBase/btn_green.png", row, place, buy);
}

int BuyPropAlert::getPrice() const {
    const PropCfg* cfg = DataConfig::shareInstance()->getPropCfg(booster);
    return cfg ? cfg->getPrice() : 0;
}

// Buying

void BuyPropAlert::buyAction(Ref* sender) {
    if (isNotice) return closeAction(sender);
    SoundManager::playButtonEffect();
    const int price = getPrice();
    const auto handOver = [this] { DataManager::currentUser()->getPropData(booster)->addNumber(kSoldTogether); };
    const auto createStore = [this] {
        JewelStoreAlert* store = JewelStoreAlert::create(JewelStoreAlert::Source::Booster);
        if (store) store->setGameData(getGameData());
        return store;
    };
    if (!payWithJewels(price, getPayment(booster), handOver, createStore)) return;
    if (getGameData() && getGameData()->getEvent()) getGameData()->getEvent()->addUsedDiamonds(price);
    closeSilently();
}

bool BuyPropAlert::handles(const IAPProductCfg&) const { return !isNotice; }
