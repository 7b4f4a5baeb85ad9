#include "services/save/VideoData.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/ChangeField.h"
#include "services/save/FileConfig.h"
#include "services/save/LocalDay.h"
#include "services/save/SaveFile.h"

using namespace engine;
using namespace lumaro2d;

// By purpose: the time of the last video, and today's count.
static constexpr const char* kCoderKeys[][2] = {{"1", "2"}, {"3", "4"}, {"5", "6"},
                                                {"7", "8"}, {"9", "0"}, {"10", "11"}};

void VideoData::encodeWithCoder(LMCoder* coder) {
    for (int i = 0; i < PurposeCount; ++i) {
        if (slots[i].last > 0) coder->encodeDoubleForKey(slots[i].last, kCoderKeys[i][0]);
        if (slots[i].today > 0) coder->encodeIntForKey(slots[i].today, kCoderKeys[i][1]);
    }
}

void VideoData::initWithCoder(LMCoder* coder) {
    for (int i = 0; i < PurposeCount; ++i) {
        slots[i] = {coder->decodeDoubleForKey(kCoderKeys[i][0]), coder->decodeIntForKey(kCoderKeys[i][1])};
    }
}

int VideoData::getTodayWithReset(Purpose purpose) {
    Slot& slot = slots[purpose];
    if (slot.last > 0 && !LocalDay::isSame(Clock::now(), slot.last)) {
        slot.today = 0;
        dataChanged();
    }
    return slot.today;
}

void VideoData::setLast(Purpose purpose, double seconds) { changeField(this, slots[purpose].last, seconds); }
void VideoData::setToday(Purpose purpose, int count) { changeField(this, slots[purpose].today, count); }

int VideoData::getRemaining(Purpose purpose, int limit) { return std::max(limit - getTodayWithReset(purpose), 0); }

int VideoData::getTodayWatchVideoForPreBoosterRemainTimes(LevelScene scene) {
    const bool treasure = scene == kLevelSceneTreasure;
    return getRemaining(PreBooster, treasure ? FirebaseConfig::getVideoAdFreeBoosterNumTC()
                                             : FirebaseConfig::getVideoAdFreeBoosterNum());
}

int VideoData::getTodayWatchVideoForPlayOnRemainTimes(LevelScene scene) {
    const bool treasure = scene == kLevelSceneTreasure;
    return getRemaining(PlayOn, treasure ? FirebaseConfig::getVideoAdPlayOnNumTC()
                                         : FirebaseConfig::getVideoAdPlayOnNum());
}

int VideoData::getTodayWatchVideoForLivesRemainTimes() {
    return getRemaining(Lives, FirebaseConfig::getVideoAdFreeLivesNum());
}

int VideoData::getTodayWatchVideoForJewelsRemainTimes() {
    return getRemaining(Jewels, FirebaseConfig::getVideoAdStoreJewelNum());
}

int VideoData::getTodayWatchVideoForLevelCompletedRemainTimes() {
    return getRemaining(LevelCompleted, FirebaseConfig::getVideoAdLevelCompletedNum());
}

int VideoData::getTodayWatchVideoForScrewBatteryRemainTimes() {
    return getRemaining(ScrewBattery, FirebaseConfig::getVideoAdFreeScrewBatteryNum());
}

bool VideoData::canWatchVideoForPreBooster(LevelScene scene, int level) {
    if (scene == kLevelSceneMain && level < kBeginLevelVideoPreBooster) return false;
    return getTodayWatchVideoForPreBoosterRemainTimes(scene) > 0;
}

static double secondsToMidnight() { return LocalDay::nextMidnight(Clock::now()) - Clock::now(); }

double VideoData::getWatchVideoForLivesCoolTime() { return secondsToMidnight(); }
double VideoData::getWatchVideoForScrewBatteryCoolTime() { return secondsToMidnight(); }

double VideoData::getWatchVideoForJewelsCoolTime() {
    const double now = Clock::now();
    double& last = slots[Jewels].last;
    const double toMidnight = LocalDay::nextMidnight(last) - now;
    if (getTodayWatchVideoForJewelsRemainTimes() == 0) return toMidnight;

    last = std::min(last, now);                                     // the clock was set back
    return std::min(toMidnight, std::max(last + FirebaseConfig::getVideoAdStoreJewelCoolTime() - now, 0.0));
}

void VideoData::save() {
    SaveFile::saveChanges(this, FileConfig::getVideoDataFilePath(), FileConfig::getVideoDataFilePathForBackup());
}
