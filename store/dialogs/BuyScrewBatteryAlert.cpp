#include "store/dialogs/BuyScrewBatteryAlert.h"

#include "engine/base/Clock.h"
#include "framework/resolution/Px.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"
#include "services/save/VideoData.h"
#include "ui/labels/AutoLocalizeLabel.h"
#include "ui/widgets/ScreenUtil.h"

using namespace engine;

static constexpr int kVideoBattery = 10;            // points for a video

static ScrewBatteryData* getBattery() { return DataManager::currentUser()->getScrewBatteryData(); }

static VideoData* getVideos() { return DataManager::currentUser()->getVideoData(); }

BuyScrewBatteryAlert* BuyScrewBatteryAlert::create(const std::string& source) {
    return createAlert<BuyScrewBatteryAlert>(source);
}

BuyScrewBatteryAlert::BuyScrewBatteryAlert(const std::string& source)
    : BuyRefillAlertBase(source, {.picture = "battery", .digits = "BatteryNum", .number = {95, -140},
                                  .unlimited = {95, -140}, .card = "unlimited_battery_bg.png",
                                  .cardOutline = {92, 11, 158}, .cardTitle = 440, .cardInfo = 270, .cardButton = 422,
                                  .price = kScrewRefillBatteryPrice, .payment = kTAConsumeNone}) {}

RefillData* BuyScrewBatteryAlert::getRecord() const { return getBattery(); }

void BuyScrewBatteryAlert::updateRecord() { getBattery()->updateBattery(); }

double BuyScrewBatteryAlert::getSecondsToNext() const { return getBattery()->getDisplayNextBatteryTime(); }

int BuyScrewBatteryAlert::getVideosLeft() const { return getVideos()->getTodayWatchVideoForScrewBatteryRemainTimes(); }

double BuyScrewBatteryAlert::getVideoWait() const { return getVideos()->getWatchVideoForScrewBatteryCoolTime(); }

Node* BuyScrewBatteryAlert::createVideoIcon() {
    Node* icon = BuyRefillAlertBase::createVideoIcon();
    const TextLook look{{255, 255, 255}, {19, 139, 241}, 5, {19, 113, 241}, 6};
    AutoLocalizeLabel* count = ScreenUtil::createNumber("+" + std::to_string(kVideoBattery), 52, look);
    count->setPosition({icon->getContentSize().width / 2, px(22)});
    icon->addChild(count);
    return icon;
}

void BuyScrewBatteryAlert::videoAdsDidCompletedCallback(Ref*) {
    rewardVideoBattery();
    refreshAfterVideo();
}

void BuyScrewBatteryAlert::rewardVideoBattery() {
    VideoData* videos = getVideos();
    videos->setTodayWatchVideoForScrewBatteryTimes(videos->getTodayWatchVideoForScrewBatteryTimesWithReset() + 1);
    videos->setLastWatchVideoForScrewBatteryTime(Clock::now());
    getBattery()->changeToDisplayTemp();
    getBattery()->reward(kVideoBattery, true, false);
    DataManager::saveTogether();
    holdReward(Reward::create(kRewardScrewBattery, kVideoBattery));
}

void BuyScrewBatteryAlert::playAction(Ref* sender) {
    BuyRefillAlertBase::playAction(sender);
    if (source != "TreasureChallengeLayer") return;
    const auto callback = playCallback;
    dismiss();
    if (callback) callback();
}
