#include "events/dailybonus/DailyBonusData.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Clock.h"
#include "events/dailybonus/DailyBonusCfg.h"
#include "framework/archive/LMCoder.h"
#include "framework/date/LMDate.h"
#include "framework/date/LMDateOnline.h"
#include "framework/values/LMNumber.h"
#include "services/analytics/TATypes.h"
#include "services/config/DataConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/LocalDay.h"
#include "services/save/SaveFile.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardPool.h"

using namespace engine;
using namespace lumaro2d;

static constexpr double kHour = 3600;
static constexpr double kDay = 86400;
static constexpr int kFirstPopUpLevel = 10;         // level from which the dialog opens unasked on the first day

static double serverTime() { return LMDateOnline::serverDate()->getSecondsSince1970(); }

// Saving

void DailyBonusData::encodeWithCoder(LMCoder* coder) {
    if (lastClaim != -1) coder->encodeDoubleForKey(lastClaim, kCoderKey_DailyBonusTime);
    if (index != 1) coder->encodeIntForKey(index, kCoderKey_DailyBonusIndex);
    if (timeZone != 0) coder->encodeIntForKey(timeZone, kCoderKey_DailyBonusTimeZone);
    if (claimCount != 0) coder->encodeIntForKey(claimCount, kCoderKey_DailyBonusCount);
    if (latestAutoPopTime > 0) coder->encodeDoubleForKey(latestAutoPopTime, kCoderKey_DailyBonusLatestAutoPopTime);
    if (!rewards.empty()) coder->encodeDictionaryForKey(writeRewardDays(rewards), kCoderKey_DailyBonusRewards);
    if (monthlyBonusDay != 0) coder->encodeIntForKey(monthlyBonusDay, kCoderKey_MonthlyBonusDay);
}

void DailyBonusData::initWithCoder(LMCoder* coder) {
    lastClaim = coder->decodeDoubleForKey(kCoderKey_DailyBonusTime, -1);
    index = coder->decodeIntForKey(kCoderKey_DailyBonusIndex, 1);
    timeZone = coder->decodeIntForKey(kCoderKey_DailyBonusTimeZone);
    claimCount = coder->decodeIntForKey(kCoderKey_DailyBonusCount);
    monthlyBonusDay = coder->decodeIntForKey(kCoderKey_MonthlyBonusDay);
    rewards = readRewardDays(coder->decodeDictionaryForKey(kCoderKey_DailyBonusRewards));
    updateDailyBonusNextTime();
    latestAutoPopTime = coder->decodeDoubleForKey(kCoderKey_DailyBonusLatestAutoPopTime, latestAutoPopTime);
}

void DailyBonusData::save() {
    SaveFile::saveChanges(this, FileConfig::getDailyBonusDataFilePath(),
                          FileConfig::getDailyBonusDataFilePathForBackup());
}

// When a claim is due

// The next claim is due at the next midnight in the player's time zone.
void DailyBonusData::updateDailyBonusNextTime() {
    if (lastClaim <= 0) return;
    const double localTime = std::floor(lastClaim) + timeZone * kHour;
    const double secondOfDay = localTime - std::floor(localTime / kDay) * kDay;
    nextClaim = lastClaim + kDay - secondOfDay;
}

// Whole seconds; 0 or less once it is due.
double DailyBonusData::getSecondsToNextClaim() {
    const double now = serverTime();
    if (lastClaim > now + kDay) {                   // claimed under a wrong clock, which must not lock the bonus
        lastClaim = now;
        updateDailyBonusNextTime();
        dataChanged();
    }
    return std::trunc(nextClaim - now);
}

bool DailyBonusData::checkDailyBonusAvailable() { return LMDateOnline::isUpdated() && getSecondsToNextClaim() <= 0; }

int DailyBonusData::getDailyBonusRemainSeconds() {
    return LMDateOnline::isUpdated() && nextClaim > 0 ? int(std::max(getSecondsToNextClaim(), 0.0)) : 0;
}

void DailyBonusData::checkShouldResetDailyBonus() {
    if (!LMDateOnline::isUpdated()) return;
    dataChanged();
    const double toNextClaim = getSecondsToNextClaim();
    const bool isMissed = toNextClaim < -kDay;
    if (isMissed || (index > kDaysOfCycle && toNextClaim <= 0)) {
        resetDailyBonusReward();
        resetDailyBonusTime();
    }
    if (toNextClaim <= 0 && monthlyBonusDay >= kMonthlyGift_Day4) resetMonthlyBonusDay();
}

// Restarts

// Random rewards are drawn from pools. In one week a pool gives each of its boosters once before it repeats one.
void DailyBonusData::initDailyBonusReward() {
    const auto* cfg = DataConfig::shareInstance()->getDailyBonusCfg();
    if (!cfg) return;
    std::map<RewardType, RewardPool> pools = {
        {kRewardRandomPreBooster, RewardPool({kRewardPreBooster1, kRewardPreBooster2, kRewardPreBooster3})},
        {kRewardRandomGameBooster, RewardPool({kRewardGameBooster1, kRewardGameBooster3})},
        {kRewardRandomUnlimitedPreBooster,
         RewardPool({kRewardUnlimitedPreBooster1, kRewardUnlimitedPreBooster2, kRewardUnlimitedPreBooster3})},
    };
    rewards.clear();
    for (const auto& [day, configured] : cfg->getNewRewards()) {
        if (day < 1 || day > kDaysOfCycle) continue;
        for (const auto& [type, count] : configured) {
            const auto pool = pools.find(type);
            rewards[day].emplace(pool == pools.end() ? type : pool->second.drawUniqueFirst(), count);
        }
    }
    dataChanged();
}

void DailyBonusData::resetDailyBonusReward() {
    if (index > 1 || rewards.empty()) initDailyBonusReward();
}

void DailyBonusData::resetDailyBonusTime() {
    index = 1;
    lastClaim = nextClaim = -1;
    dataChanged();
}

void DailyBonusData::resetMonthlyBonusDay() { changeField(this, monthlyBonusDay, 0); }

// Claims

RewardCounts DailyBonusData::getDailyBonusReward(int day) {
    if (rewards.empty()) initDailyBonusReward();
    const auto found = rewards.find(day);
    return found == rewards.end() ? RewardCounts() : found->second;
}

static void grant(const RewardCounts& rewards) {
    for (const auto& [type, count] : rewards) {
        DataManager::currentUser()->addBonus(Reward::create(type, count), kTABonusDailyBonus);
    }
}

// Whole hours east of UTC, -12 to 12.
static int getDeviceTimeZone() {
    const auto* now = LMDate::now();
    const double utcSecond = std::fmod(now->getSecondsSince1970(), kDay);
    const int hours = now->getHour() - int(utcSecond / kHour);
    return hours < -12 ? hours + 24 : hours > 12 ? hours - 24 : hours;
}

void DailyBonusData::claimReward() {
    if (index < 1 || index > kDaysOfCycle) return;
    const RewardCounts today = getDailyBonusReward(index);
    if (rewards.empty()) return;                    // without configuration the day stays claimable

    if (claimCount++ == 0) timeZone = getDeviceTimeZone();
    grant(today);
    lastClaim = serverTime();
    updateDailyBonusNextTime();
    ++index;
    ++monthlyBonusDay;
    claimMonthlyBonusReward(monthlyBonusDay);

    dataChanged();
    DataManager::saveTogether();
}

void DailyBonusData::claimMonthlyBonusReward(int day) {
    if (const auto* cfg = DataConfig::shareInstance()->getDailyBonusCfg()) grant(cfg->getMonthRewardsSpecificDay(day));
}

// Opening by itself

bool DailyBonusData::shouldAutoPopDailyBonusAlert() {
    const bool isTooEarly = DataManager::sharedAppInfo()->isFirstLaunchDay()
                         && DataManager::currentUser()->getUnlockLevel() < kFirstPopUpLevel;
    return !isTooEarly && checkDailyBonusAvailable() && !LocalDay::isSame(Clock::now(), latestAutoPopTime);
}

void DailyBonusData::setLatestAutoPopDailyBonusTime(double seconds) {
    if (!LMNumber::isDoubleEqual(seconds, latestAutoPopTime)) changeField(this, latestAutoPopTime, seconds);
}
