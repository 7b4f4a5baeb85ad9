#include "level/scene/dialogs/WinAlert.h"

#include <iterator>

#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "engine/ui/Menu.h"
#include "framework/date/LMDate.h"
#include "framework/resolution/Px.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "services/ads/AdManager.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/save/DataManager.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "services/sound/SoundManager.h"
#include "ui/animation/UISpineAnimation.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "ui/topbar/HeldReward.h"
#include "ui/topbar/MainCoinItem.h"
#include "ui/topbar/MainJewelItem.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/RewardFlight.h"
#include "ui/widgets/ScaleMenuItem.h"
#include "ui/widgets/ScreenUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using enum lumaro2d::LMLanguageType;
using lumaro2d::LMLabelSpriteFrame;

// The multipliers that the video button shows in turn, and for how many seconds each.
static constexpr struct { int value; float seconds; } kCoefs[] = {{2, 0.5f}, {3, 0.4f}, {4, 0.3f}, {5, 0.2f}, {4, 0.3f}, {3, 0.4f}};

static void popUp(Node* node, float delay, TimedAction* after = nullptr) {
    node->setOpacity(0);
    node->setScale(0.001f);
    auto* show = Together::create({FadeTo::create(0.2f, 255), Ease::create(ScaleTo::create(0.2f, 1), Easing::backOut)});
    node->run(Sequence::create({Delay::create(delay), show, after}));
}

WinAlert* WinAlert::create(GameData* data) { return data ? createAlert<WinAlert>(data) : nullptr; }

WinAlert::WinAlert(GameData* data)
    : AlertBase("", {"AlertLayer/Game/WinAlert"}), gameData(data),
      heldCoins(HeldReward::create(kRewardCoins, data->getCoin())),
      heldJewels(HeldReward::create(kRewardJewels, data->getJewel())) {
    VideoData* videos = DataManager::currentUser()->getVideoData();
    canWatchVideo = data->getJewel() > 0 && videos->getTodayWatchVideoForLevelCompletedRemainTimes() > 0
                 && AdManager::isAdVideoCached(true);
    listenVideoAds = canWatchVideo;
    showJewelItem = showCoinItem = true;
    fillsWindow = true;                                     // a tap anywhere closes it
}

WinAlert::~WinAlert() = default;

bool WinAlert::isTreasureLevel() const { return gameData->getLevelData()->getLevelScene() == kLevelSceneTreasure; }

// Content

void WinAlert::build() {
    const Size size = containerNode->getContentSize();
    const Vec2 centre = size.getMiddle();
    winLight = addAnimation(UISpineFileID::WinLightAni, "Show", false, {centre.x, size.height - px(750)});
    winLight->queue("Wait", true);

    const bool isCrowded = canWatchVideo || isTreasureLevel();
    const TextLook look{{255, 255, 255}, {158, 4, 4}, 4, {0, 0, 0}, 4};
    auto* words = ScreenUtil::createText("Common.TapToContinue", {canWatchVideo ? 63.0f : 72.0f}, look);
    auto* pressedWords = ScreenUtil::createText("Common.TapToContinue", 79, look);
    continueItem = ScaleMenuItem::create(words, pressedWords, getCloseCallback());
    pressedWords->setAnchor({0.5f, 0.5f});
    pressedWords->setPosition(words->getContentSize().getMiddle());
    continueItem->setCascadesOpacity(true);
    continueItem->setPosition(centre - px(0, isCrowded ? 700 : 595));
    menu->addChild(continueItem);

    const bool both = gameData->getCoin() > 0 && gameData->getJewel() > 0;
    if (gameData->getCoin() > 0) coins = addPrize("coin", "Coin", gameData->getCoin(), centre.x + px(both ? 236 : 0));
    if (gameData->getJewel() > 0) jewels = addPrize("jewel", "Jewel", gameData->getJewel(), centre.x - px(236));
    if (canWatchVideo) addWatchButton();
    if (isTreasureLevel()) addMedal();
}

// The prize grows out of the light and moves to its place.
WinAlert::Prize WinAlert::addPrize(const std::string& name, const char* light, int count, float x) {
    Prize prize;
    const Size window = containerNode->getContentSize();
    prize.icon = addPicture("WinAlert/" + name + ".png", {window.width / 2, window.height - px(300)});
    const Size size = prize.icon->getContentSize();
    UISpineAnimation* glow = addAnimation(UISpineFileID::WinRewardLight, light, true, size.getMiddle());
    const RefPtr<Node> kept(glow);
    glow->detachFromParent();
    prize.icon->addChild(glow, -1);

    prize.label = LMLabelSpriteFrame::create(std::to_string(count), "WinAlert/CoinNum/");
    prize.label->setAnchor({0.5f, 0.5f});
    prize.label->setPosition(size.getMiddle() - px(0, 200));
    prize.label->setOpacity(0);
    prize.label->run(Sequence::create({Delay::create(0.5f), FadeTo::create(0.2f, 255)}));
    prize.icon->addChild(prize.label);

    prize.icon->setScale(0.001f);
    prize.icon->run(Sequence::create({Delay::create(0.2f), ScaleTo::create(0.4f, 1.14f), ScaleTo::create(0.23f, 1)}));
    prize.icon->run(Sequence::create({Delay::create(0.2f), MoveTo::create(0.4f, {x, window.height / 2})}));
    return prize;
}

void WinAlert::addMedal() {
    const Vec2 centre = containerNode->getContentSize().getMiddle();
    popUp(addAnimation(UISpineFileID::MagicStickLightAni, "Wait", true, centre), 0.2f);
    Sprite* medal = addPicture("WinAlert/medal.png", centre - px(95, 480));
    medal->setScale(0.001f);
    medal->run(Sequence::create({Delay::create(0.3f), ScaleTo::create(0.4f, 1.14f), ScaleTo::create(0.23f, 1)}));
    auto* count = LMLabelSpriteFrame::create("x1", "WinAlert/CoinNum/");
    count->setAnchor({0.5f, 0.5f});
    count->setPosition(centre + px(93, -480));
    count->setOpacity(0);
    count->run(Sequence::create({Delay::create(0.5f), FadeTo::create(0.2f, 255)}));
    containerNode->addChild(count);
}

void WinAlert::addWatchButton() {
    watchItem = addButton("WinAlert/btn_watch.png", nullptr, containerNode->getContentSize().getMiddle() - px(0, 509),
                          [this](Ref*) { watchAction(); });
    watchItem->setCascadesOpacity(true);
    ScreenUtil::addPicture(watchItem, "WinAlert/video.png", px(147, 105));
    ScreenUtil::addText(watchItem, "Common.Button.Claim",
                        {80, {{{SimpleChinese, TraditionalChinese, Korean}, 67}, {{Japanese, Vietnamese, Turkish}, 73}, {Thai, 85}}},
                        TextEffect::GreenButton, px(405, 120))->setPerfectWidth(px(310));
    doubleCoefLabel = ScreenUtil::createNumber("x2", 84, TextLook{{255, 255, 255}, {32, 153, 0}, 6, {48, 128, 4}, 8});
    doubleCoefLabel->setPosition(px(640, 120));
    watchItem->addChild(doubleCoefLabel);
}

float WinAlert::playEntrance(Animation) {
    fadeShadowIn(0.3f);
    if (watchItem) popUp(watchItem, 0.75f, Call::create([this] { refreshAfterVideo(); }));
    popUp(continueItem, 1);
    return 1.5f;
}

void WinAlert::announceShow() {
    AlertBase::announceShow();
    const auto dropIn = [](Node* counter, const Vec2& position) {
        counter->stopActions();
        counter->setPosition(position + px(0, 600));
        counter->run(Ease::create(MoveTo::create(0.5f, position), Easing::backOut));
    };
    dropIn(jewelItem, getJewelMenuItemPos());
    dropIn(coinItem, getCoinMenuItemPos());
}

// The multiplier

void WinAlert::startChangeDoubleCoef() {
    if (!isScheduled("updateDoubleCoef")) schedule("updateDoubleCoef", 0.05f, [this](float dt) { updateDoubleCoef(dt); });
}

void WinAlert::stopChangeDoubleCoef() { unschedule("updateDoubleCoef"); }

void WinAlert::updateDoubleCoef(float dt) {
    doubleCoefTime += dt;
    if (doubleCoefTime < kCoefs[doubleCoefIndex].seconds) return;
    doubleCoefTime = 0;
    doubleCoefIndex = (doubleCoefIndex + 1) % std::size(kCoefs);
    doubleCoefLabel->setString("x" + std::to_string(kCoefs[doubleCoefIndex].value));
    doubleCoefLabel->stopActions();
    doubleCoefLabel->run(Sequence::create({ScaleTo::create(0.06f, 1.3f), ScaleTo::create(0.102f, 0.95f),
                                           ScaleTo::create(0.12f, 1.03f), ScaleTo::create(0.12f, 1)}));
}

// The video pays the multiplier that is shown when it begins.
void WinAlert::watchAction() {
    if (!watchVideo()) return;
    takenCoef = kCoefs[doubleCoefIndex].value;
    stopChangeDoubleCoef();
}

void WinAlert::refreshAfterVideo() {
    if (!watchItem) return;
    const bool isCached = AdManager::isAdVideoCached(true);
    watchItem->setVisible(isCached);
    watchItem->setEnabled(isCached);
    if (isCached && !menuDisabledForVideo) startChangeDoubleCoef();
    else stopChangeDoubleCoef();
}

void WinAlert::videoAdsDidCompletedCallback(Ref* sender) {
    AlertBase::videoAdsDidCompletedCallback(sender);
    if (!watchItem) return;                                 // the video has paid already
    stopChangeDoubleCoef();
    watchItem->setEnabled(false);
    watchItem->run(Sequence::create({FadeTo::create(0.36f, 0), Hide::create()}));
    watchItem = nullptr;

    UserData* user = DataManager::currentUser();
    VideoData* videos = user->getVideoData();
    videoExtraJewels = gameData->getJewel() * (takenCoef - 1);
    user->getJewelData()->reward(videoExtraJewels, false);
    videos->setLastWatchVideoForLevelCompletedTime(lumaro2d::LMDate::now()->getSecondsSince1970());
    videos->setTodayWatchVideoForLevelCompletedTimes(videos->getTodayWatchVideoForLevelCompletedTimesWithReset() + 1);
    DataManager::saveTogether();
    countUpJewels();

    TAManager::diamondChanged(TAEventDiamonds::create(kTABonusLevelVideo, videoExtraJewels));
    auto* event = TAEventVideoAd::create(kTAVideoLevelCompleted, videos->getTodayWatchVideoForLevelCompletedTimes());
    event->setLevelType(isTreasureLevel() ? kTALevelTreasure : kTALevelMain);
    TAManager::videoAdCompleted(event);
}

void WinAlert::countUpJewels() {
    if (!jewels.label) return;
    SoundManager::playEffect(kSoundOpen);
    Vector<TimedAction*> steps;
    steps.add(Delay::create(0.1f));
    for (int step = 1; step <= 10; ++step) {
        const int shown = gameData->getJewel() + videoExtraJewels * step / 10;
        steps.add(Delay::create(0.1f));
        steps.add(Call::create([this, shown] { jewels.label->setString(std::to_string(shown)); }));
    }
    run(Sequence::create(steps));
}

// Leaving

void WinAlert::closeAction(Ref*) {
    SoundManager::playButtonEffect();
    GameController::sharedInstance()->exitGame(true);
    setMenuEnabled(false);
    if (isTreasureLevel()) return GameLayer::returnToMainScreen(kLevelSceneTreasure, kSourceWonLevel);

    winLight->run(Ease::create(MoveBy::create(0.7f, {0, containerNode->getContentSize().height}), Easing::sineIn));
    for (Node* button : {continueItem, watchItem}) {
        if (button) button->run(FadeTo::create(0.3f, 0));
    }
    if (coins.icon) SoundManager::playEffect(kSoundCoinFly);
    // Both arrive at the same time. All coins are heard, but only the first jewel.
    flyPrize(coins, "WinAlert/coin.png", coinItem->getWorldCoinIconPosition(), heldCoins, 5);
    flyPrize(jewels, "WinAlert/jewel.png", jewelItem->getWorldJewelIconPosition(), heldJewels, 1);
    callAfter(1.8f, [] { GameLayer::returnToMainScreen(kLevelSceneMain, kSourceWonLevel); });
}

void WinAlert::flyPrize(const Prize& prize, const std::string& frame, const Vec2& world, HeldReward* held,
                        int forcedSounds) {
    if (!prize.icon) return;
    const RewardFlight::Spray spray{.frame = frame, .from = prize.icon->getPosition(), .to = toLocal(world),
                                    .interval = 0.05f, .seconds = 0.8f,
                                    .scale = 0.8f * DeviceUtil::getMainButtonScaleForPad(),
                                    .fadeIn = 0.3f, .fadeOut = 0, .sparkles = true, .forcedSounds = forcedSounds};
    const RefPtr<HeldReward> kept(held);
    RewardFlight::fly(this, spray, [kept] { kept->arrive(); });
    prize.icon->setCascadesOpacity(false);                  // the number stays a little longer
    prize.icon->run(FadeTo::create(0.3f, 0));
    for (Node* part : prize.icon->getChildren()) part->run(FadeTo::create(part == prize.label ? 0.45f : 0.3f, 0));
}
