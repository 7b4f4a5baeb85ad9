#include "services/save/VideoData.h"

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "services/ads/AdManager.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/AppInfo.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/LocalDay.h"
#include "services/save/SaveFile.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

// For each purpose the keys of the last video's time and of today's count.
static constexpr const char* kCoderKeys[][2] = {{"1", "2"}, {"3", "4"}, {"5", "6"},
                                                {"7", "8"}, {"9", "0"}, {"10", "11"}};

void VideoData::encodeWithCoder(LMCoder* coder) {
    for (int i = 0; i < PurposeCount; ++i) {
        if (counts[i].last > 0) coder->encodeDoubleForKey(counts[i].last, kCoderKeys[i][0]);
        if (counts[i].today > 0) coder->encodeIntForKey(counts[i].today, kCoderKeys[i][1]);
    }
}

void VideoData::initWithCoder(LMCoder* coder) {
    for (int i = 0; i < PurposeCount; ++i) {
        counts[i] = {coder->decodeDoubleForKey(kCoderKeys[i][0]), coder->decodeIntForKey(kCoderKeys[i][1])};
    }
}

// Callers set the count before or after the time. A count from an earlier day is reset here, since with the new time
// it would pass for today's. A count that was set today is kept.
void VideoData::setLast(Purpose purpose, double seconds) {
    if (!LocalDay::isSame(Clock::now(), countedAt[purpose])) counts[purpose].getToday(this);
    changeField(this, counts[purpose].last, seconds);
}

void VideoData::setToday(Purpose purpose, int count) {
    countedAt[purpose] = Clock::now();
    changeField(this, counts[purpose].today, count);
}

int VideoData::getTodayWatchVideoForPreBoosterRemainTimes(LevelScene scene) {
    const int limit = scene == kLevelSceneTreasure ? FirebaseConfig::getVideoAdFreeBoosterNumTC()
                                                   : FirebaseConfig::getVideoAdFreeBoosterNum();
    return counts[PreBooster].getRemaining(this, limit);
}

int VideoData::getTodayWatchVideoForPlayOnRemainTimes(LevelScene scene) {
    const int limit = scene == kLevelSceneTreasure ? FirebaseConfig::getVideoAdPlayOnNumTC()
                                                   : FirebaseConfig::getVideoAdPlayOnNum();
    return counts[PlayOn].getRemaining(this, limit);
}

int VideoData::getTodayWatchVideoForLivesRemainTimes() {
    return counts[Lives].getRemaining(this, FirebaseConfig::getVideoAdFreeLivesNum());
}

int VideoData::getTodayWatchVideoForJewelsRemainTimes() {
    return counts[Jewels].getRemaining(this, FirebaseConfig::getVideoAdStoreJewelNum());
}

int VideoData::getTodayWatchVideoForLevelCompletedRemainTimes() {
    return counts[LevelCompleted].getRemaining(this, FirebaseConfig::getVideoAdLevelCompletedNum());
}

int VideoData::getTodayWatchVideoForScrewBatteryRemainTimes() {
    return counts[ScrewBattery].getRemaining(this, FirebaseConfig::getVideoAdFreeScrewBatteryNum());
}

bool VideoData::canWatchVideoForPreBooster(LevelScene scene, int level) {
    if (scene == kLevelSceneMain && level < kBeginLevelVideoPreBooster) return false;
    return getTodayWatchVideoForPreBoosterRemainTimes(scene) > 0;
}

static double secondsToMidnight() { return LocalDay::nextMidnight(Clock::now()) - Clock::now(); }

double VideoData::getWatchVideoForLivesCoolTime() { return secondsToMidnight(); }
double VideoData::getWatchVideoForScrewBatteryCoolTime() { return secondsToMidnight(); }

double VideoData::getWatchVideoForJewelsCoolTime() {
    return counts[Jewels].getCoolTime(this, FirebaseConfig::getVideoAdStoreJewelNum(),
                                      FirebaseConfig::getVideoAdStoreJewelCoolTime());
}

bool VideoData::isOpen() { return DataManager::currentUser()->getUnlockLevel() >= kBeginLevelVideoPreBooster; }

bool VideoData::ifShowVideoAD() {
    return isOpen() && DataManager::sharedAppInfo()->isAdSuccessCached() && !AdManager::isAdDisabled();
}

void VideoData::save() {
    SaveFile::saveChanges(this, FileConfig::getVideoDataFilePath(), FileConfig::getVideoDataFilePathForBackup());
}
