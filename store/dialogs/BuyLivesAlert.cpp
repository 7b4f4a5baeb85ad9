#include "store/dialogs/BuyLivesAlert.h"

#include <algorithm>

#include "app/mainscreen/MainLayerBase.h"
#include "dialogs/LevelComingAlert.h"
#include "engine/base/Clock.h"
#include "level/model/config/LevelData.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kRefillPrice = 900;            // jewels

static LivesData* getLives() { return DataManager::currentUser()->getLivesData(); }

static VideoData* getVideos() { return DataManager::currentUser()->getVideoData(); }

BuyLivesAlert* BuyLivesAlert::create(const std::string& source) { return createAlert<BuyLivesAlert>(source); }

BuyLivesAlert::BuyLivesAlert(const std::string& source)
    : BuyRefillAlertBase(source, {.picture = "heart", .digits = "HeartNum", .number = {5, 25}, .unlimited = {5, 40},
                                  .card = "unlimited_bg.png", .cardOutline = {241, 116, 33}, .cardTitle = 428,
                                  .cardInfo = -230, .cardButton = 412, .price = kRefillPrice,
                                  .payment = kTAConsumeLives}) {}

RefillData* BuyLivesAlert::getRecord() const { return getLives(); }

void BuyLivesAlert::updateRecord() { getLives()->updateLives(); }

double BuyLivesAlert::getSecondsToNext() const { return getLives()->getDisplayNextLivesTime(); }

int BuyLivesAlert::getVideosLeft() const { return getVideos()->getTodayWatchVideoForLivesRemainTimes(); }

double BuyLivesAlert::getVideoWait() const { return getVideos()->getWatchVideoForLivesCoolTime(); }

// The video

void BuyLivesAlert::videoAdsDidCompletedCallback(Ref*) {
    rewardVideoLife();
    refreshAfterVideo();
    auto* event = TAEventVideoAd::create(kTAVideoLives, getVideos()->getTodayWatchVideoForLivesTimes());
    event->setLevelType(getLevelType());
    TAManager::videoAdCompleted(event);
}

void BuyLivesAlert::rewardVideoLife() {
    VideoData* videos = getVideos();
    videos->setTodayWatchVideoForLivesTimes(videos->getTodayWatchVideoForLivesTimesWithReset() + 1);
    videos->setLastWatchVideoForLivesTime(Clock::now());
    getLives()->changeToDisplayTemp();
    getLives()->reward(1, true, false);
    DataManager::saveTogether();
    holdReward(Reward::create(kRewardLife, 1));
}

// The play button

void BuyLivesAlert::playAction(Ref* sender) {
    BuyRefillAlertBase::playAction(sender);
    if (dynamic_cast<BeginLevelAlert*>(getParentAlert())) return popAlert(Animation::Right, Animation::Left);
    if (source != "TreasureChallengeLayer") return startNextLevel();
    const auto callback = playCallback;
    dismiss();
    if (callback) callback();
}

void BuyLivesAlert::startNextLevel() {
    UserData* user = DataManager::currentUser();
    if (user->ifAllLevelPassed()) {
        const bool newVersion = FirebaseConfig::isNewVersionAvailable(true);
        return pushAlert(LevelComingAlert::create(newVersion), Animation::Left, Animation::Right);
    }
    const int level = std::min(kGameTotalLevelNum, user->getUnlockLevel());
    BeginLevelAlert* start = BeginLevelAlert::create(LevelData::create(level, kLevelSceneMain), false);
    if (!start) return;

    // If the race opens next, this dialog doesn't come back. So its `didDismissCallback` is called here.
    auto* screen = dynamic_cast<MainLayerBase*>(getParent());
    start->didDismissCallback = [this, screen](LMAlertBase* gone) {
        const auto* alert = dynamic_cast<BeginLevelAlert*>(gone);
        if (!screen || !alert || !alert->needShowStartRace()) return;
        screen->startAndShowNextRaceRound();
        isPushBack = false;
        const Callback callback = didDismissCallback;
        if (callback) callback(this);
    };
    pushAlert(start, Animation::Left, Animation::Right);
}
