#pragma once

#include <map>

#include "framework/archive/LMCoding.h"
#include "services/save/DailyCount.h"

class Reward;
enum RewardType : int;

// Unlimited lives first, then jewels, then everything else.
struct BonusDisplayOrder {
    bool operator()(RewardType a, RewardType b) const;
};
using DisplayedRewardCounts = std::map<RewardType, int, BonusDisplayOrder>;

// The player's prize wheel. Every spin follows a rewarded video; five spins on one day open the big bonus. Days are
// those of the device's calendar, times seconds since 1970 on its clock.
class RouletteData : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKey_RouletteBonusTime = "1";
    static constexpr const char* kCoderKey_RouletteBonusCount = "2";
    static constexpr const char* kCoderKey_RouletteFinishedCount = "3";
    static constexpr const char* kCoderKey_RouletteAutoPopTime = "4";
    static constexpr const char* kCoderKey_RouletteBigBonusRewardType = "5";

    RouletteData();
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isDefaultValue() const;

    static int randomBonus();                       // a sector; all are equally likely
    // Pays the sector's rewards, counts the spin and saves. Returns the last reward of the sector, or null.
    Reward* claimReward(int sector);
    // The same as `claimReward`, but the fifth spin also pays the big bonus.
    Reward* claimSpin(int sector, DisplayedRewardCounts& bigBonus);
    double getRouletteBonusTime() const { return spins.last; }

    // Spins of today.
    int getTodayWatchVideoForRouletteTimesWithReset();
    int getTodayWatchVideoForRouletteRemainTimes();
    double getWatchVideoForRouletteCoolTime();      // seconds to the next spin; 0 or less: now
    bool canWatchVideoNow();

    // The big bonus.
    int getFinishedCount() const { return finishedCount; }      // spins that count towards it
    void checkResetFinishCount();                   // a new day starts from 0
    double getBigRewardsCoolTime() const;           // seconds left today
    DisplayedRewardCounts getBigRouletteBonusReward();
    void randomBigBonusRewardType();                // draws its booster, which stays until the bonus is paid
    DisplayedRewardCounts claimFiniehdCountBonus(); // pays and saves; gives what was granted

    // By itself the dialog opens once a day.
    bool shouldAutoPopNow();
    void setAutoPopTime(double seconds);

private:
    DailyCount spins;
    int finishedCount = 0;
    double autoPopTime = 0;
    RewardType bigBonusBooster;                     // 0: not drawn yet
};
