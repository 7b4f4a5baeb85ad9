#include "level/scene/dialogs/OutOfMovesAlert.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/sprites/Sprite.h"
#include "framework/date/LMDate.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "services/ads/AdManager.h"
#include "services/ads/AdVideoCallback.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAEventPay.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/PayData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "store/dialogs/DeliveryDialog.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPManager.h"
#include "store/jewelstore/JewelStoreAlert.h"
#include "store/offers/SpecialOfferData.h"
#include "store/offers/screen/SpecialOfferCard.h"
#include "store/offers/screen/SpecialOfferRewardsAlert.h"
#include "store/piggybank/PiggyBankData.h"
#include "store/offers/screen/PiggyBankCard.h"
#include "store/piggybank/screen/PiggyBankOpenAlert.h"
#include "ui/dialogs/VideoButton.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/shaders/ShineSprite.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;
using enum lumaro2d::LMLanguageType;

// What each play-on of a level (moves bought after the last one) costs and brings. The last line is for the fifth and
// all later ones.
struct Offer {
    int jewels, moves;
    ItemType items[2];
};

static constexpr ItemType kNoItem{};
static constexpr Offer kOffers[] = {
    {900, 5, {kNoItem, kNoItem}},
    {1200, 10, {kItemBomb, kNoItem}},
    {1500, 15, {kItemStripes, kItemBomb}},
    {2500, 20, {kItemStripes, kItemSameColor}},
    {3500, 30, {kItemBomb, kItemSameColor}},
};

static const Offer& getOffer(int count) { return kOffers[std::clamp(count, 0, static_cast<int>(std::size(kOffers)) - 1)]; }

int OutOfMovesAlert::getCostJewel(int count) { return getOffer(count).jewels; }

int OutOfMovesAlert::getAddMoves(int count) { return getOffer(count).moves; }

std::map<ItemType, int> OutOfMovesAlert::getAddItems(int count) {
    std::map<ItemType, int> items;
    for (const ItemType item : getOffer(count).items) {
        if (item != kNoItem) items[item] = 1;
    }
    return items;
}

// What the card beside the dialog can sell now.

static IAPProduct* getOfferProduct() {
    SpecialOfferData* offer = DataManager::currentUser()->getPayData()->getSpecialOfferData();
    return offer->isActive() ? offer->getActiveProduct() : nullptr;
}

static IAPProduct* getPiggyProduct() {
    const PiggyBankData* bank = DataManager::currentUser()->getPiggyBankData();
    const bool isSold = PiggyBankData::isUnlocked() && bank->isOpen() && bank->canPurchasePiggyBank();
    return isSold ? bank->getCurrentPiggyBankProduct() : nullptr;
}

OutOfMovesAlert::OutOfMovesAlert(GameData* data)
    : LevelAlertBase(data->getLevelData(), "AlertBG/BeginLevelAlertBG",
                     {"AlertLayer/Game/OutOfMovesAlert", "AlertLayer/Store/BuyCoinAlert", "AlertLayer/Pig/PiggyBankCard",
                      "AlertLayer/SpecialOffer/SpecialOfferCard", "AlertLayer/Pig/PiggyBankAlert"}),
      gameData(data) {
    UserData* user = DataManager::currentUser();
    canWatchVideo = AdManager::isAdVideoCached(true) && !data->getVideoPlayedOn() && data->getPlayOnCount() == 0
                 && user->getVideoData()->getTodayWatchVideoForPlayOnRemainTimes(getLevel()->getLevelScene()) > 0;
    user->getPayData()->checkActiveOffer(data);
    if (TAEventLevel* event = data->getEvent()) event->playOnDisplay(canWatchVideo);
    closeWhenTouchOutside = false;
    listenVideoAds = showJewelItem = true;
}

OutOfMovesAlert::~OutOfMovesAlert() = default;

// The card stands beside the dialog, and both have to fit into the window.
float OutOfMovesAlert::alertContainerScale() {
    const float card = getOfferProduct() ? 768 : getPiggyProduct() ? 681 : 0;
    const float width = px(1677 / 2.0f + 0.9f * card + 120), room = Director::getWindowSize().width / 2 * 0.95f;
    return card > 0 && width > room ? room / width : DeviceUtil::getAlertScaleForPad();
}

// Content

void OutOfMovesAlert::build() {
    addTitle("OutOfMovesAlert-title",
             {100, {{{Spanish, Italian, Japanese, Thai}, 90}, {Russian, 80}, {{Portuguese, German}, 76}, {Korean, 75}}},
             {middle(), px(1152)}, getTitleEffect());
    addLevelCloseButton(px(1560, 1115));
    addGoals(gameData->getAllUnfinishedTargetItemMap(), "OutOfMovesAlert/target_bg_", px(830), 1.08f);
    addMessage("OutOfMovesAlert-left", {68}, px(560));
    addPlayOnButtons();
    addCard();
    listen(kIAPCallbackEventPurchaseCompleted, [this](LMEvent*) { purchaseCompleted(); });
    listen(kIAPCallbackEventPurchaseFailed, [this](LMEvent*) { callAfter(0.1f, [this] { checkPendingTransactions(); }); });
}

// For `px`: the height of the button for jewels, and where its parts stand from left to right.
struct PlayOnPlaces {
    float height, words, wordsWidth, jewel, price;
};
static constexpr PlayOnPlaces kAlone{.height = 78, .words = 310, .wordsWidth = 420, .jewel = 600, .price = 786};
static constexpr PlayOnPlaces kAboveVideo{.height = 354, .words = 352, .wordsWidth = 380, .jewel = 622, .price = 803};

void OutOfMovesAlert::addPlayOnButtons() {
    const PlayOnPlaces& places = canWatchVideo ? kAboveVideo : kAlone;
    const int count = gameData->getPlayOnCount();
    const TextSizes sizes(100, {{{TraditionalChinese, SimpleChinese, Italian, Japanese, French}, 85}, {{Portuguese, Spanish}, 80},
                                {{Russian, Turkish}, 90}});
    const auto addWords = [&](Node* button, const TextStyle& style, const Vec2& position) {
        ScreenUtil::addText(button, "OutOfMovesAlert-playon", sizes, style, position)->setPerfectWidth(px(places.wordsWidth));
    };
    ScaleMenuItem* playOn = addButton("AlertBase/btn_green_big.png", nullptr, {middle(), px(places.height)},
                                      [this](Ref*) { playOnAction(); });
    addWords(playOn, TextEffect::GreenButton, px(places.words, 136));
    ScreenUtil::addPicture(playOn, "OutOfMovesAlert/jewel.png", px(places.jewel, 130));
    Node* price = ScreenUtil::createNumber(std::to_string(getCostJewel(count)), 97, TextEffect::GreenButton);
    price->setPosition(px(places.price, 139));
    playOn->addChild(price);
    if (!canWatchVideo) return initItems();

    VideoButton* watch = addVideoButton(nullptr, VideoButton::createLoadingRow("BuyCoinAlert/circle.png"), false,
                                        {middle(), px(78)});
    watch->setCallback([this](Ref*) { watchAction(); });
    Node* ready = watch->getNormalPicture();            // hidden while the button waits for a video
    addWords(ready, TextEffect::BlueButton, px(356, 126));
    ScreenUtil::addPicture(ready, "OutOfMovesAlert/video.png", px(645, 126));
    const auto addMoves = [this](Node* button, int moves) {
        Sprite* icon = getMovesSprite(moves);
        icon->setScale(0.85f);
        icon->setPosition(px(30, 125));
        button->addChild(icon, 1);
        doIconAni(icon);
    };
    addMoves(playOn, getAddMoves(count));
    addMoves(watch, kVideoMoves);
}

// Shows what the play-on brings, in a row above its button. Only needed when no video is offered.
void OutOfMovesAlert::initItems() {
    const int count = gameData->getPlayOnCount();
    Vector<Sprite*> icons;
    icons.add(getMovesSprite(getAddMoves(count)));
    const auto items = getAddItems(count);
    if (!items.empty()) icons.add(SpriteUtil::createWithSpriteFrameName("OutOfMovesAlert/+.png"));
    for (const auto& entry : items) icons.add(getItemSprite(entry.first));

    // Horizontal positions, indexed by the number of icons.
    constexpr float kPlaces[][4] = {{0}, {0}, {0}, {-207, 0, 207}, {-353.5f, -144.5f, 61.5f, 346.5f}};
    for (int i = 0; i < icons.size(); ++i) {
        icons.at(i)->setPosition({middle() + px(kPlaces[icons.size()][i]), px(315)});
        containerNode->addChild(icons.at(i), 11);
        doIconAni(icons.at(i));
    }
}

static Sprite* createIcon(const std::string& name) {
    ShineSprite* plate = ShineSprite::createWithSpriteFrameName("OutOfMovesAlert/item_bg.png");
    if (!plate) return SpriteUtil::createWithSpriteFrameName(name);
    plate->setCascadesOpacity(true);
    ScreenUtil::addPicture(plate, name, plate->getContentSize().getMiddle());
    const auto shine = [plate] { plate->startShine(1.5f, 4.5f, {0, 0, 0, 0}, {255, 255, 255, 220}, {0, 0, 0, 0}, {0.2f, 0.5f, 0.8f}); };
    plate->run(Sequence::create({Delay::create(0.6f), Call::create(shine)}));
    return plate;
}

Sprite* OutOfMovesAlert::getMovesSprite(int moves) const { return createIcon("OutOfMovesAlert/" + std::to_string(moves) + ".png"); }

Sprite* OutOfMovesAlert::getItemSprite(ItemType item) const {
    return createIcon("OutOfMovesAlert/item_" + std::to_string(item) + ".png");
}

void OutOfMovesAlert::doIconAni(Sprite* icon) {
    const float scale = icon->getScale();
    icon->setOpacity(0);
    icon->run(Sequence::create({Delay::create(0.4f), FadeTo::create(0.33f, 255)}));
    icon->run(Sequence::create({Delay::create(0.4f), ScaleTo::create(0.17f, 1.5f * scale), ScaleTo::create(0.16f, 0.9f * scale),
                                ScaleTo::create(0.17f, scale)}));
}

void OutOfMovesAlert::addCard() {
    const auto buy = [this](EventCardBase* card) { specialOfferAction(card); };
    eventCard = nullptr;
    Vec2 away;
    if (IAPProduct* offer = getOfferProduct()) {
        eventCard = SpecialOfferCard::create(EventCardType::OutOfMoves, offer, buy);
        away = px(1180, 33);
    } else if (IAPProduct* pig = getPiggyProduct()) {
        eventCard = PiggyBankCard::create(EventCardType::OutOfMoves, pig, buy);
        away = px(1160, 0);
    }
    if (!eventCard) return;
    eventCard->setAnchor({0.5f, 0.5f});
    eventCard->setPosition(Vec2(middle(), containerNode->getContentSize().height / 2) + away);
    eventCard->setScale(0.9f);
    containerNode->addChild(eventCard);
}

void OutOfMovesAlert::checkCard() {
    if (!eventCard) return;
    IAPProduct* product = eventCard->getProduct();
    const bool isOffer = dynamic_cast<SpecialOfferCard*>(eventCard) != nullptr;
    if (product && product == (isOffer ? getOfferProduct() : getPiggyProduct())) return;
    eventCard->removeFromParent();
    eventCard = nullptr;
}

float OutOfMovesAlert::playEntrance(Animation from) {
    checkCard();
    return LevelAlertBase::playEntrance(from);
}

void OutOfMovesAlert::didShow() {
    LevelAlertBase::didShow();
    if (isPlayOn) dismiss();                        // a video has paid while the dialog came back
    else checkPendingTransactions();
}

bool OutOfMovesAlert::onTouchBegan(Touch* touch, Event* event) {
    if (auto* offer = dynamic_cast<SpecialOfferCard*>(eventCard)) offer->hideFreeTip();
    if (auto* pig = dynamic_cast<PiggyBankCard*>(eventCard)) pig->hideFreePigTip();
    return LevelAlertBase::onTouchBegan(touch, event);
}

// Playing on, or not

void OutOfMovesAlert::playOnAction() {
    SoundManager::playButtonEffect();
    if (isDeliveringPurchase) return;
    isClose = false;
    const int count = gameData->getPlayOnCount(), price = getCostJewel(count);
    const auto scene = count < 5 ? TADiamondConsume(kTAConsumePlayOn1 + count) : kTAConsumePlayOnLater;
    const auto createStore = [this] {
        JewelStoreAlert* store = JewelStoreAlert::create(JewelStoreAlert::Source::OutOfMoves);
        if (!store) return store;
        store->setGameData(gameData);
        awaitRewardBehind(store);
        return store;
    };
    if (!payWithJewels(price, scene, [] {}, createStore)) return;
    if (TAEventLevel* event = gameData->getEvent()) {
        event->playOn();
        event->addUsedDiamonds(price);
    }
    SoundManager::playEffect(kSoundPlayOn);
    isPlayOn = true;
    dismiss();
}

void OutOfMovesAlert::watchAction() {
    if (!isDeliveringPurchase && watchVideo()) isAwaitingReward = true;
}

// The reward of a video may come so late that another dialog is open in place of this one. If a new video starts there,
// the next reward is for that one.
void OutOfMovesAlert::awaitRewardBehind(AlertBase* dialog) {
    ScreenUtil::listen(dialog, kAdVideoCallbackEventDidShow, [this](LMEvent*) { isAwaitingReward = false; });
    ScreenUtil::listen(dialog, kAdVideoCallbackEventCompleted, [this](LMEvent* event) {
        if (std::exchange(isAwaitingReward, false)) videoAdsDidCompleted(event);
    });
}

void OutOfMovesAlert::videoAdsDidCompletedCallback(Ref* sender) {
    LevelAlertBase::videoAdsDidCompletedCallback(sender);
    if (isPlayOn || !canWatchVideo) return;                 // the video has paid already, or was another dialog's
    VideoData* videos = DataManager::currentUser()->getVideoData();
    videos->setLastWatchVideoForPlayOnTime(LMDate::now()->getSecondsSince1970());
    videos->setTodayWatchVideoForPlayOnTimes(videos->getTodayWatchVideoForPlayOnTimesWithReset() + 1);
    isPlayOn = isVideoPlayOn = true;
    dismiss();
    DataManager::saveTogether();

    auto* event = TAEventVideoAd::create(kTAVideoPlayOn, videos->getTodayWatchVideoForPlayOnTimes());
    event->setLevelType(isTreasureLevel() ? kTALevelTreasure : kTALevelMain);
    TAManager::videoAdCompleted(event);
    if (TAEventLevel* level = gameData->getEvent()) level->playOnFree(kTAPlayOnFreeVideo);
}

void OutOfMovesAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    if (isDeliveringPurchase) return;
    if (showCollectBubble(gameData, Vec2(middle(), containerNode->getContentSize().height / 2) + px(-84, 199), 1)) return;
    isClose = true;
    dismiss();
}

// Purchases

void OutOfMovesAlert::specialOfferAction(EventCardBase* card) {
    IAPProduct* product = card->getProduct();
    if (!product) return;
    TAEventPay* event = TAEventPay::create(product, kTAPayOutOfMoves);
    event->setLevel(isTreasureLevel() ? kTALevelTreasure : kTALevelMain, gameData->getLevelID());
    IAPManager::sharedInstance()->purchaseProduct(product, event);
}

void OutOfMovesAlert::purchaseCompleted() {
    isDeliveringPurchase = true;
    callAfter(0.1f, [this] {
        isDeliveringPurchase = false;
        checkPendingTransactions();
    });
}

// Waits while a video runs: the player would lose its moves if this dialog made way.
void OutOfMovesAlert::checkPendingTransactions() {
    if (menuDisabledForVideo) return callAfter(0.1f, [this] { checkPendingTransactions(); });
    AlertBase* next = canDismiss() ? DeliveryDialog::createNext() : nullptr;
    const bool playsOn = dynamic_cast<PiggyBankOpenAlert*>(next) || dynamic_cast<SpecialOfferRewardsAlert*>(next);
    if (playsOn) return replaceWith(next);
    if (!next) return;
    awaitRewardBehind(next);
    pushAlert(next, Animation::Left, Animation::Right);
}

void OutOfMovesAlert::replaceWith(AlertBase* alert) {
    if (eventCard) {
        eventCard->disableMenu();
        eventCard->dismiss();
        eventCard = nullptr;
    }
    handCallbacksTo(alert);
    alert->showInNode(getParent());
    if (TAEventLevel* event = gameData->getEvent()) event->playOn();
    dismiss();
}
