#include "store/offers/screen/SpecialOfferCard.h"

#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "store/dialogs/DiscountLabel.h"
#include "store/dialogs/PriceTag.h"
#include "store/iap/IAPProduct.h"
#include "store/offers/SpecialOfferData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/PrizeCount.h"
#include "ui/labels/TreasureCountdown.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;

SpecialOfferCard* SpecialOfferCard::create(EventCardType type, IAPProduct* product, const BuyCallback& callback) {
    return createRef<SpecialOfferCard>(type, product, callback);
}

bool SpecialOfferCard::init(EventCardType where, IAPProduct* sold, const BuyCallback& callback) {
    if (!sold || !EventCardBase::init(where, sold, callback)) return false;
    addBackground("SpecialOfferCard/card_bg.png");
    const Size size = getContentSize();
    ScreenUtil::addText(this, "SpecialOfferText.Title", {70, {{Russian, 66}}},
                        TextLook{{255, 255, 255}, {182, 6, 14}, 5, {193, 14, 14}, 6}, {size.width / 2, px(1162)})
        ->setPerfectWidth(size.width * 0.64f);
    if (const IAPProductCfg* cfg = product->getProductCfg()) {
        if (type == EventCardType::Store) addDiscount(*cfg);
        addRewards(*cfg);
    }
    addBuyButton({size.width / 2, px(106)}, 30)->addStruckPrice("SpecialOfferCard/line.png", px(0, -70));
    addTime();
    addFreeButton("SpecialOfferCard", {size.width - px(88), px(960)}, px(623, 880));
    return true;
}

void SpecialOfferCard::addDiscount(const IAPProductCfg& cfg) {
    Sprite* badge = ScreenUtil::addPicture(this, "BuyCoinAlert/popular.png", px(664, 979), 2);
    const Size size = badge->getContentSize();
    auto* discount = DiscountLabel::create(cfg.getDiscount(), {60, -82}, {{60, {{Thai, 58}}}, -147}, {60, -115},
                                           TextLook{{255, 255, 255}, {241, 87, 3}, 4}, size.width * 0.6f);
    discount->setRotation(-15);
    discount->setPosition(size.getMiddle() + px(-27, 118));
    badge->addChild(discount);
}

// The jewels stand below the title, the other rewards two in a row. A seventh one stands in the middle.
void SpecialOfferCard::addRewards(const IAPProductCfg& cfg) {
    const int count = cfg.getRewards().size();
    const float top = 626 - (count < 6 ? 116 : count < 8 ? 58 : 0);
    int i = 0;
    for (const Reward* reward : cfg.getRewards()) {
        if (reward->getID() == kRewardJewels) {
            auto* label = ScreenUtil::createNumber(std::to_string(reward->getNum()), 66,
                                                   TextLook{{255, 255, 255}, {162, 50, 0}, 4, {179, 58, 5}, 4});
            label->setPosition({getContentSize().width / 2, px(820)});
            addChild(label, 1);
            continue;
        }
        const std::string picture = reward->getID() == kRewardUnlimitedLives
            ? "heart" : "item_" + std::to_string(reward->getDisplayRewardID());
        const bool isLastAlone = count == 8 && i == 6;
        const Vec2 place(isLastAlone ? 318 : 195 + 270 * static_cast<float>(i % 2),
                         top - 116 * static_cast<float>(i / 2) + (isLastAlone ? 10 : 0));
        Sprite* icon = ScreenUtil::addPicture(this, "BuyCoinAlert/" + picture + ".png", px(place.x, place.y), 1);
        const Size size = icon->getContentSize();
        auto* label = ScreenUtil::createNumber(getPrizeCount(reward->getID(), reward->getNum()), 60,
                                               TextLook{{255, 255, 73}, {170, 75, 5}, 4});
        label->setPosition({size.width / 2 + px(126), size.height / 2});
        icon->addChild(label);
        ++i;
    }
}

void SpecialOfferCard::addTime() {
    const double end = DataManager::currentUser()->getPayData()->getSpecialOfferData()->getEndDate();
    auto* countdown = TreasureCountdown::create(end, px(39), px(260), TextLook{{186, 86, 6}});
    countdown->setAnchor({0.5f, 0.5f});
    countdown->setPosition({getContentSize().width / 2 + px(24), px(1046)});
    countdown->startUpdateTime();
    addChild(countdown, 1);
}
