#include "events/roulette/RouletteData.h"

#include <algorithm>
#include <iterator>
#include <tuple>

#include "engine/base/Clock.h"
#include "events/roulette/RouletteBonusCfg.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMRandom.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/analytics/TATypes.h"
#include "services/config/DataConfig.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/LocalDay.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"

using namespace engine;
using namespace lumaro2d;

bool BonusDisplayOrder::operator()(RewardType a, RewardType b) const {
    const auto rank = [](RewardType type) {
        return std::tuple(type != kRewardUnlimitedLives, type != kRewardJewels, type);
    };
    return rank(a) < rank(b);
}

static RewardType grant(RewardType type, int count) {
    return DataManager::currentUser()->addBonus(Reward::create(type, count), kTABonusRoulette);
}

RouletteData::RouletteData() : bigBonusBooster(kRewardNone) {}

void RouletteData::encodeWithCoder(LMCoder* coder) {
    if (!LMNumber::isDoubleEqual(spins.last, 0)) coder->encodeDoubleForKey(spins.last, kCoderKey_RouletteBonusTime);
    if (spins.today != 0) coder->encodeIntForKey(spins.today, kCoderKey_RouletteBonusCount);
    if (finishedCount != 0) coder->encodeIntForKey(finishedCount, kCoderKey_RouletteFinishedCount);
    const int64_t wholeSeconds = LMNumber(autoPopTime).int64Value();
    if (wholeSeconds != 0) coder->encodeInt64ForKey(wholeSeconds, kCoderKey_RouletteAutoPopTime);
    if (bigBonusBooster != kRewardNone) {
        coder->encodeIntForKey(bigBonusBooster, kCoderKey_RouletteBigBonusRewardType);
    }
}

void RouletteData::initWithCoder(LMCoder* coder) {
    spins.last = coder->decodeDoubleForKey(kCoderKey_RouletteBonusTime);
    spins.today = coder->decodeIntForKey(kCoderKey_RouletteBonusCount);
    finishedCount = coder->decodeIntForKey(kCoderKey_RouletteFinishedCount);
    autoPopTime = coder->decodeDoubleForKey(kCoderKey_RouletteAutoPopTime);
    bigBonusBooster = RewardType(coder->decodeIntForKey(kCoderKey_RouletteBigBonusRewardType));
}

bool RouletteData::isDefaultValue() const {
    return spins.last == 0 && spins.today == 0 && finishedCount == 0 && autoPopTime == 0
        && bigBonusBooster == kRewardNone;
}

// Spins

int RouletteData::randomBonus() {
    const auto* cfg = DataConfig::shareInstance()->getRouletteBonusCfg();
    const int sectors = cfg ? int(cfg->getAllRouletteBonusRewards().size()) : 0;
    return sectors > 0 ? LMRandom::randomIntBetween(1, sectors) : 1;
}

Reward* RouletteData::claimReward(int sector) {
    // A video that began before midnight may end after it.
    checkResetFinishCount();
    const int spinsBefore = getTodayWatchVideoForRouletteTimesWithReset();

    const auto* cfg = DataConfig::shareInstance()->getRouletteBonusCfg();
    RewardCounts rewards = cfg ? cfg->getRouletteBonusReward(sector) : RewardCounts();
    if (sector == 1 && !rewards.empty()) {
        const auto chosen = std::next(rewards.begin(), LMRandom::randomInt(int(rewards.size()) - 1));
        rewards = {*chosen};
    }
    Reward* last = nullptr;
    for (const auto& [type, count] : rewards) {
        grant(type, count);
        last = Reward::create(type, count);
    }

    spins.last = Clock::now();
    spins.today = spinsBefore + 1;
    ++finishedCount;
    dataChanged();
    DataManager::saveTogether();
    return last;
}

Reward* RouletteData::claimSpin(int sector, DisplayedRewardCounts& bigBonus) {
    Reward* reward = nullptr;
    DataManager::saveTogether([&] {
        const bool isFifth = finishedCount == 4;
        reward = claimReward(sector);
        if (isFifth) bigBonus = claimFiniehdCountBonus();
    });
    return reward;
}

int RouletteData::getTodayWatchVideoForRouletteTimesWithReset() { return spins.getToday(this); }

int RouletteData::getTodayWatchVideoForRouletteRemainTimes() {
    return spins.getRemaining(this, FirebaseConfig::getVideoAdRouletteNum());
}

double RouletteData::getWatchVideoForRouletteCoolTime() {
    return spins.getCoolTime(this, FirebaseConfig::getVideoAdRouletteNum(),
                             FirebaseConfig::getVideoAdRouletteCoolTime());
}

bool RouletteData::canWatchVideoNow() {
    return getTodayWatchVideoForRouletteRemainTimes() > 0 && getWatchVideoForRouletteCoolTime() <= 0;
}

// The big bonus

void RouletteData::checkResetFinishCount() {
    if (!LocalDay::isSame(Clock::now(), spins.last)) changeField(this, finishedCount, 0);
}

double RouletteData::getBigRewardsCoolTime() const {
    const double now = Clock::now();
    return std::max(LocalDay::nextMidnight(now) - now, 0.0);
}

DisplayedRewardCounts RouletteData::getBigRouletteBonusReward() {
    DisplayedRewardCounts rewards;
    const auto* cfg = DataConfig::shareInstance()->getRouletteBonusCfg();
    if (!cfg) return rewards;
    for (const auto& [type, count] : cfg->getBigRouletteBonusReward()) {
        const bool isRandom = type == kRewardRandomPreBooster;
        if (isRandom) randomBigBonusRewardType();
        rewards.emplace(isRandom ? bigBonusBooster : type, count);
    }
    return rewards;
}

void RouletteData::randomBigBonusRewardType() {
    if (bigBonusBooster != kRewardNone) return;
    bigBonusBooster = RewardType(LMRandom::randomIntBetween(kRewardPreBooster1, kRewardPreBooster3));
    dataChanged();
    DataManager::saveUserData();                                // a restart must not draw another booster
}

DisplayedRewardCounts RouletteData::claimFiniehdCountBonus() {
    DisplayedRewardCounts granted;
    for (const auto& [type, count] : getBigRouletteBonusReward()) granted.emplace(grant(type, count), count);
    finishedCount = 0;
    bigBonusBooster = kRewardNone;
    dataChanged();
    DataManager::saveTogether();
    return granted;
}

// Opening by itself

bool RouletteData::shouldAutoPopNow() {
    return canWatchVideoNow() && (autoPopTime == 0 || !LocalDay::isSame(Clock::now(), autoPopTime));
}

void RouletteData::setAutoPopTime(double seconds) { changeField(this, autoPopTime, seconds); }
