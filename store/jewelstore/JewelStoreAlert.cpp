#include "store/jewelstore/JewelStoreAlert.h"

#include <algorithm>

#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"
#include "engine/sprites/Sprite.h"
#include "framework/localisation/LMLanguageManager.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/jewelstore/EventCardBase.h"
#include "store/jewelstore/JewelStoreAll.h"
#include "store/jewelstore/JewelStoreFeature.h"
#include "store/jewelstore/VideoRewardAlert.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/labels/AutoLocalizeSprite.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/Entrance.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/RewardFlight.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum LMLanguageType;

static constexpr float kSeconds = 0.5f;             // the entrance or exit of everything but the cards
static constexpr float kAboveCards = 60;            // for `px`: so close to them a tap doesn't close the store

JewelStoreAlert* JewelStoreAlert::create(Source source) { return createAlert<JewelStoreAlert>(source); }

JewelStoreAlert::JewelStoreAlert(Source source)
    : SellingAlertBase("",
                       {"AlertLayer/Store/BuyCoinAlert", "AlertLayer/Store/PackIcon", "AlertLayer/Pig/PiggyBankCard",
                        "AlertLayer/SpecialOffer/SpecialOfferCard", "AlertLayer/Pig/PiggyBankAlert"}),
      source(source) {
    fillsWindow = true;
    showJewelItem = true;
    listenVideoAds = true;
}

float JewelStoreAlert::alertContainerScale() { return DeviceUtil::getJewelStoreScaleForPad(); }

// Content. In narrow windows it is scaled down, but `fromTop` keeps the title at the upper edge.

Vec2 JewelStoreAlert::fromTop(float x, float distance) const {
    const Size window = containerNode->getContentSize();
    return {x, window.height / 2 + (window.height / 2 - px(distance)) / DeviceUtil::getJewelStoreScaleForPad()};
}

float JewelStoreAlert::getBannerOffset(float whenShown) const {
    return banner && !DeviceUtil::isScaleForPad() ? px(whenShown) : 0;
}

void JewelStoreAlert::build() {
    feature = nullptr;
    all = nullptr;
    addBanner();

    const bool isVietnamese = LMLanguageManager::currentGameLanguage() == Vietnamese;
    titlePlace = fromTop(middle(), isVietnamese ? 120 : 108) + Vec2(0, getBannerOffset(25));
    title = AutoLocalizeSprite::createWithSpriteFrameName("BuyCoinAlert/title/title.png");
    title->setPosition(titlePlace);
    containerNode->addChild(title);

    const Size window = containerNode->getContentSize();
    const float safe = std::max(SafeEdgeUtil::getSafeLeftEdge(), SafeEdgeUtil::getSafeRightEdge());
    const Vec2 corner(window.width / 2 - safe, window.height / 2 - SafeEdgeUtil::getSafeTopEdge());
    backPlace = Vec2(window.width, window.height) / 2.0f + corner / alertContainerScale() - px(118, 103);
    backButton = addCloseButton(backPlace, "AlertBase/btn_back.png");
    addFeature();
    if (banner) {
        const float above = titlePlace.y - title->getContentSize().height / 2;
        const float below = feature->getPosition().y + feature->getContentSize().height / 2;
        banner->setPosition({middle(), (above + below) / 2});
        addContentRect(banner);
    }
    for (const Node* part : std::initializer_list<Node*>{title, backButton, jewelItem}) addContentRect(part);
    addContentRect(feature);
    contentRects.back().size.height += px(kAboveCards);
}

void JewelStoreAlert::addBanner() {
    banner = nullptr;
    if (DataManager::sharedAppInfo()->isAdRemoved()) return;
    banner = addPicture("BuyCoinAlert/remove_ad.png", {}, 1);
    const Size size = banner->getContentSize();
    const TextSizes sizes(46, {{Thai, 50}, {{SimpleChinese, TraditionalChinese, Vietnamese, Japanese}, 42}});
    ScreenUtil::addText(banner, "JewelStore.Remove", sizes, TextLook{{255, 255, 255}, {38, 104, 33}, 5},
                        {size.width / 2 + px(15), size.height / 2 + px(4)})->setPerfectWidth(size.width * 0.8f);
}

void JewelStoreAlert::addFeature() {
    feature = JewelStoreFeature::create();
    feature->setPosition({middle(), (containerNode->getContentSize().height - px(185)) / 2 - getBannerOffset(36)});
    feature->cardCallback = [this](JewelStoreCard* card) { cardAction(card); };
    feature->specialCardCallback = [this](EventCardBase* card) { specialCardAction(card); };
    listenToVideos(feature->getAllCards());
    containerNode->addChild(feature);
}

void JewelStoreAlert::showMore() {
    if (!feature) return;
    // These cards leave now. They must not start a video, since its jewels would be lost.
    for (JewelStoreCard* card : feature->getAllCards()) card->showVideo = nullptr;
    const float gone = feature->dismiss(true);
    feature->run(Sequence::create({Delay::create(gone), RemoveSelf::create()}));
    const float height = feature->getContentSize().height, low = feature->getPosition().y - height / 2;
    feature = nullptr;

    all = JewelStoreAll::create();
    all->setPosition({0, -getBannerOffset(36)});
    all->cardCallback = [this](JewelStoreCard* card) { cardAction(card); };
    all->specialCardCallback = [this](EventCardBase* card) { specialCardAction(card); };
    listenToVideos(all->getAllCards());
    containerNode->addChild(all);
    all->setVisible(false);
    callAfter(0.3f, [this] {
        if (!isDismissing && !all->isVisible()) all->show();
    });

    // A tap between or just above the cards must not close the store, so the whole row of cards counts as its content.
    const Vec2 from = toLocal(containerNode->toWorld({0, low}));
    const Vec2 to = toLocal(containerNode->toWorld({0, low + height + px(kAboveCards)}));
    contentRects.push_back({{0, from.y}, {getContentSize().width, to.y - from.y}});
}

// Coming and going

float JewelStoreAlert::playEntrance(Animation) {
    fadeShadowIn(kSeconds);
    Entrance::slideIn(backButton, backPlace, px(600, 0), 0, kSeconds);
    Entrance::slideIn(title, titlePlace, px(0, 600), 0, kSeconds);
    if (banner) {
        banner->setVisible(!DataManager::sharedAppInfo()->isAdRemoved());
        Entrance::fadeIn(banner, 0.34f, 0.16f);
    }
    if (feature) feature->show();
    if (all) all->show();
    return kSeconds;
}

float JewelStoreAlert::playExit(Animation) {
    MainJewelItem::notifyJewelsChanged();           // the counter may still lack jewels of a video
    fadeShadowOut(kSeconds);
    Entrance::slideOut(backButton, backPlace, px(600, 0), 0, kSeconds);
    Entrance::slideOut(title, titlePlace, px(0, 600), 0, kSeconds);
    Entrance::fadeOut(banner, 0, 0.16f);
    const float cards = feature ? feature->dismiss(false) : all ? all->dismiss() : 0;
    return std::max(cards + 0.1f, 0.6f);
}

// The jewel counter slides in from the side, like the back button.
void JewelStoreAlert::announceShow() {
    SellingAlertBase::announceShow();
    Entrance::slideIn(jewelItem, getJewelMenuItemPos(), px(-600, 0), 0, kSeconds);
}

void JewelStoreAlert::announceDismiss() {
    SellingAlertBase::announceDismiss();
    Entrance::slideOut(jewelItem, getJewelMenuItemPos(), px(-900, 0), 0, kSeconds);
}

void JewelStoreAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    if (getParentAlert()) popAlert(Animation::Pop, Animation::Pop);
    else dismiss();
}

// Buying

void JewelStoreAlert::cardAction(JewelStoreCard* card) {
    if (!card || menuDisabledForVideo) return;
    SoundManager::playButtonEffect();
    if (card->getType() == JewelStoreCard::Type::More) return showMore();
    if (card->getProduct()) purchase(card->getProduct(), static_cast<TAPayScene>(source));
}

void JewelStoreAlert::specialCardAction(EventCardBase* card) {
    if (card && card->getProduct() && !isDismissing && !menuDisabledForVideo) purchase(card->getProduct(), static_cast<TAPayScene>(source));
}

void JewelStoreAlert::showDelivery(AlertBase* dialog) { replaceWith(dialog); }

// Free jewels

// The store's own `showVideo` locks its buttons, so that the store stays open until the player has the jewels.
void JewelStoreAlert::listenToVideos(const Vector<JewelStoreCard*>& cards) {
    for (JewelStoreCard* card : cards) {
        card->showVideo = [this] { return AlertBase::showVideo(); };
        card->videoCompletedCallback = [this](JewelStoreCard* watched) { rewardWithAdVideoCompleted(watched); };
    }
}

void JewelStoreAlert::rewardWithAdVideoCompleted(JewelStoreCard*) {
    VideoData* videos = DataManager::currentUser()->getVideoData();
    videos->setTodayWatchVideoForJewelsTimes(videos->getTodayWatchVideoForJewelsTimesWithReset() + 1);
    videos->setLastWatchVideoForJewelsTime(Clock::now());
    DataManager::currentUser()->getJewelData()->reward(kRewardCountForVideoJewels, true);
    DataManager::saveTogether();

    TAManager::diamondChanged(TAEventDiamonds::create(kTABonusStoreVideo, kRewardCountForVideoJewels));
    auto* event = TAEventVideoAd::create(kTAVideoJewelStore, videos->getTodayWatchVideoForJewelsTimes());
    event->setLevelType(getLevelType());
    TAManager::videoAdCompleted(event);

    if (isDismissing) return MainJewelItem::notifyJewelsChanged();
    if (VideoRewardAlert* reward = VideoRewardAlert::create(kRewardCountForVideoJewels)) reward->showInNode(this);
}

void JewelStoreAlert::playJewelFlyAni(Node* from) {
    if (!jewelItem) return;
    SoundManager::playEffect(kSoundCoinFly);
    const Vec2 start = toLocal(NodeUtil::getWorldMiddle(from));
    const Vec2 end = toLocal(jewelItem->getWorldJewelIconPosition());
    RewardFlight::fly(this, {.frame = "TopInfoNode/jewel.png", .from = start, .to = end}, nullptr);
    callAfter(0.3f, [] { MainJewelItem::notifyJewelsChanged(); });
}
