#include "store/offers/screen/SpecialOfferRewardsAlert.h"

#include <algorithm>

#include "app/mainscreen/MainLayerBase.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "services/sound/SoundManager.h"
#include "store/iap/IAPProductCfg.h"
#include "store/iap/IAPTransaction.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/labels/PrizeCount.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;

SpecialOfferRewardsAlert* SpecialOfferRewardsAlert::create(IAPTransaction* transaction) {
    return transaction ? createAlert<SpecialOfferRewardsAlert>(transaction) : nullptr;
}

SpecialOfferRewardsAlert::SpecialOfferRewardsAlert(IAPTransaction* transaction)
    : BoughtAlertBase("", {"AlertLayer/SpecialOffer/SpecialOfferAlert", "Build/BuildMainLayer"}) {
    fillsWindow = true;
    showSound = kSoundOpen;
    const IAPProductCfg* cfg = transaction->getProductCfg();
    if (!cfg) return;
    const int quantity = transaction->getQuantity();
    for (const Reward* reward : cfg->getRewards()) {
        rewards.add(Reward::create(reward->getID(), reward->getNum() * quantity));
    }
    holdRewards(rewards, 1);
}

SpecialOfferRewardsAlert::~SpecialOfferRewardsAlert() = default;

// Content

void SpecialOfferRewardsAlert::build() {
    icons.clear();
    const Size size = containerNode->getContentSize();
    const Vec2 centre = size.getMiddle();
    const float scale = DeviceUtil::getMainButtonScaleForPad();
    addAnimation(UISpineFileID::ProductItemLight, "Light1", true, centre)->setScale(1.5f);

    auto* title = AutoLocalizeSprite::createWithSpriteFrameName("SpecialOfferAlert/rewardtitle.png");
    title->setPosition({centre.x, size.height - px(160)});
    containerNode->addChild(title, 10);
    auto* thanks = addText("SpecialOfferText.Enjoy", 60, TextLook{{253, 255, 97}, {201, 91, 11}, 4},
                           {centre.x, size.height - px(383)}, px(2300));
    auto* hint = addText("Common.TapToContinue", 70, TextLook{{255, 255, 255}, {158, 4, 4}, 4}, {centre.x, px(120)});
    for (Node* text : std::initializer_list<Node*>{title, thanks, hint}) {
        text->setScale(scale);
        Entrance::fadeIn(text, 0, 0.1f);
    }

    const std::vector<Vec2> places = getPlaces(rewards.size());
    for (int i = 0; i < rewards.size(); ++i) addReward(rewards.at(i), centre + places[i]);
}

// Up to four rewards stand in one row, more in two rows, of which the upper may be longer.
std::vector<Vec2> SpecialOfferRewardsAlert::getPlaces(int count) {
    std::vector<Vec2> places;
    const int upper = count <= 4 ? count : (count + 1) / 2;
    for (int i = 0; i < count; ++i) {
        const bool isUpper = i < upper;
        const int column = isUpper ? i : i - upper, columns = isUpper ? upper : count - upper;
        const float step = columns > 3 ? 359 : 383, y = count <= 4 ? 0 : isUpper ? 160 : -240;
        places.push_back(px((static_cast<float>(column) - static_cast<float>(columns - 1) / 2) * step, y));
    }
    return places;
}

void SpecialOfferRewardsAlert::addReward(Reward* reward, const Vec2& place) {
    const std::string picture = std::to_string(reward->getDisplayRewardID());
    Sprite* icon = addPicture("BuildMainLayer/Bonus/" + picture + ".png", place, 1);
    if (reward->isUnlimitedPropBooster()) ScreenUtil::addPicture(icon, "BuildMainLayer/Bonus/plus.png", px(233, 96));
    auto* number =
        LMLabelSpriteFrame::create(getPrizeCount(reward->getID(), reward->getNum()), "BuildMainLayer/Bonus/Num/");
    number->setName("Num");
    number->setAnchor({0.5f, 0.5f});
    number->setScale(std::min(0.9f, px(340) / number->getContentSize().width));
    number->setPosition({icon->getContentSize().width / 2, px(-40)});
    icon->addChild(number);

    const float scale = DeviceUtil::getMainButtonScaleForPad();
    const auto grow = [&](float seconds, float end) {
        return Ease::create(ScaleTo::create(seconds, end * scale), Easing::sineInOut);
    };
    icon->setScale(0.3f);
    icon->run(Sequence::create({grow(0.17f, 1.1f), grow(0.13f, 0.95f), grow(0.2f, 1)}));
    icons.emplace_back(icon, reward);
}

// Coming and going

float SpecialOfferRewardsAlert::playEntrance(Animation) {
    fadeShadowIn(0);
    return 0.43f;
}

float SpecialOfferRewardsAlert::playExit(Animation) {
    constexpr float kSeconds = 0.23f;
    fadeShadowOut(kSeconds);
    Entrance::fadeOut(containerNode, 0, kSeconds);
    return kSeconds;
}

void SpecialOfferRewardsAlert::closeAction(Ref*) {
    if (isShowing || isDismissing) return;
    SoundManager::playButtonEffect();
    setMenuEnabled(false);
    setOrder(nullptr);                              // the player has seen it
    auto* screen = dynamic_cast<MainLayerBase*>(getParent());
    if (!screen) return leaveWithSeller();         // a level has no counters to fly to
    for (const auto& [icon, reward] : icons) {
        if (Node* number = icon->getChildByName("Num")) number->setVisible(false);
        screen->playCollectAni(icon, reward);
    }
    callAfter(0.8f, [this] { leaveWithSeller(); });
}

void SpecialOfferRewardsAlert::didDismiss() {
    const RefPtr<SpecialOfferRewardsAlert> kept(this);
    const auto callback = std::exchange(collectedCallback, nullptr);
    if (callback) callback(this);
    BoughtAlertBase::didDismiss();
}
