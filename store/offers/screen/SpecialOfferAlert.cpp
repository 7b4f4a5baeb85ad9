#include "store/offers/screen/SpecialOfferAlert.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/DiscountLabel.h"
#include "store/dialogs/PriceTag.h"
#include "store/iap/IAPProduct.h"
#include "store/offers/SpecialOfferData.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/labels/PrizeCount.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static const TextLook kCountLook{{255, 255, 73}, {205, 98, 19}, 4};

static SpecialOfferData* getOffer() { return DataManager::currentUser()->getPayData()->getSpecialOfferData(); }

SpecialOfferAlert* SpecialOfferAlert::create() {
    IAPProduct* product = getOffer() ? getOffer()->getActiveProduct() : nullptr;
    return product ? createAlert<SpecialOfferAlert>(product) : nullptr;
}

SpecialOfferAlert::SpecialOfferAlert(IAPProduct* product)
    : SellingAlertBase("AlertBG/SpecialOfferAlertBG.webp", {"AlertLayer/SpecialOffer/SpecialOfferAlert"}),
      product(product) {}

SpecialOfferAlert::~SpecialOfferAlert() = default;

// Content

void SpecialOfferAlert::build() {
    auto* title = AutoLocalizeSprite::createWithSpriteFrameName("SpecialOfferAlert/title.png");
    title->setPosition({middle(), px(1312)});
    containerNode->addChild(title);
    addCloseButton(px(2021, 1200), "SpecialOfferAlert/btn_close.png");
    if (const IAPProductCfg* cfg = product->getProductCfg()) {
        addRewards(*cfg);
        addDiscount(*cfg);
    }
    addBuyButton();
    addTime();
}

// The number of jewels has its own position. All other rewards stand in a row, closer together if the offer has seven
// or eight rewards.
void SpecialOfferAlert::addRewards(const IAPProductCfg& cfg) {
    const size_t count = cfg.getRewards().size();
    const float step = count == 8 ? 152 : count == 7 ? 168 : 192, scale = count == 8 ? 0.85f : 1;
    float x = 825;
    for (const Reward* reward : cfg.getRewards()) {
        const std::string text = getPrizeCount(reward->getID(), reward->getNum());
        if (reward->getID() == kRewardJewels) {
            auto* label = ScreenUtil::createNumber(text, 83, kCountLook);
            label->setPosition(px(1415, 800));
            label->setPerfectWidth(px(340));
            containerNode->addChild(label);
            continue;
        }
        Sprite* icon = addPicture("SpecialOfferAlert/item_" + std::to_string(reward->getID()) + ".png", px(x, 556));
        icon->setScale(scale);
        auto* label = ScreenUtil::createNumber(text, 67, kCountLook);
        label->setPosition({icon->getContentSize().width / 2 + px(58), px(62)});
        icon->addChild(label);
        x += step;
    }
}

void SpecialOfferAlert::addDiscount(const IAPProductCfg& cfg) {
    Sprite* badge = addPicture("SpecialOfferAlert/off_bg.png", {middle() + px(662), px(965)}, 1);
    const Size size = badge->getContentSize();
    auto* discount = DiscountLabel::create(cfg.getDiscount(), {70, -10}, {{70, {{Thai, 68}}}, -85}, {70, -42},
                                           TextLook{{255, 255, 255}, {221, 64, 136}, 4}, size.width * 0.62f);
    discount->setPosition(size.getMiddle());
    badge->addChild(discount);
}

void SpecialOfferAlert::addBuyButton() {
    ScaleMenuItem* button = addButton("SpecialOfferAlert/btn_green.png", nullptr, {middle() - px(1.5f), px(165)},
                                      [this](Ref* sender) { buyAction(sender); });
    const Size size = button->getContentSize();
    PriceTag* price = PriceTag::create(product, size.width * 0.85f);
    price->setPosition({size.width / 2, size.height / 2 + px(36)});
    price->addStruckPrice("SpecialOfferAlert/line.png", px(0, -76), px(10));
    button->addChild(price, 1);
}

void SpecialOfferAlert::addTime() {
    addPicture("SpecialOfferAlert/time_bg.png", {middle(), px(1144)});
    addPicture("SpecialOfferAlert/clock.png", {middle() - px(160), px(1144)});
    auto* countdown = TreasureCountdown::create(getOffer()->getEndDate(), px(66), px(260), TextLook{{186, 86, 6}});
    countdown->setAnchor({0.5f, 0.5f});
    countdown->setPosition({middle() + px(35), px(1144)});
    countdown->startUpdateTime();
    containerNode->addChild(countdown);
}

// Buying

void SpecialOfferAlert::buyAction(Ref*) {
    SoundManager::playButtonEffect();
    purchase(product, kTAPaySpecialOffer);
}

bool SpecialOfferAlert::handles(const IAPProductCfg& bought) const { return bought.isSpecialOffer(); }

void SpecialOfferAlert::showDelivery(AlertBase* dialog) {
    const auto callback = purchaseCallback;
    if (callback) callback(this, dynamic_cast<SpecialOfferRewardsAlert*>(dialog));
    replaceWith(dialog);
}
