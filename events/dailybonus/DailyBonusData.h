#pragma once

#include "framework/archive/LMCoding.h"
#include "services/save/rewards/RewardCounts.h"

// The player's daily bonus: one claim a day in a cycle of seven days, which starts again when a day is missed, and a
// month of 30 claims with boxes. Days are those of the server's clock, in the time zone of the player's first claim.
// Times are seconds since 1970.
class DailyBonusData : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKey_DailyBonusTime = "1";
    static constexpr const char* kCoderKey_DailyBonusIndex = "2";
    static constexpr const char* kCoderKey_DailyBonusTimeZone = "3";
    static constexpr const char* kCoderKey_DailyBonusCount = "4";
    static constexpr const char* kCoderKey_DailyBonusLatestAutoPopTime = "5";
    static constexpr const char* kCoderKey_DailyBonusRewards = "6";
    static constexpr const char* kCoderKey_MonthlyBonusDay = "7";
    static constexpr int kDaysOfCycle = 7;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    void save();

    int getDailyBonusIndex() const { return index; }        // the day to claim next; 8 after the last one
    int getMonthlyBonusDay() const { return monthlyBonusDay; }          // claims made in this month
    RewardCounts getDailyBonusReward(int day);

    // Nothing is due while the server's time is unknown.
    bool checkDailyBonusAvailable();
    int getDailyBonusRemainSeconds();
    void checkShouldResetDailyBonus();              // starts the cycle or the month again when it is time

    void claimReward();                             // pays the day, and the month's box if one opens; then saves
    static void claimMonthlyBonusReward(int day);

    // The steps that start a cycle or a month again.
    void initDailyBonusReward();                    // draws the rewards of a week
    void resetDailyBonusReward();                   // the same, but keeps a week of which no day was claimed
    void resetDailyBonusTime();
    void resetMonthlyBonusDay();
    void updateDailyBonusNextTime();                // after a claim: sets when the next one is due

    // By itself the dialog opens once a day of the device's calendar, and only when there is something to claim.
    bool shouldAutoPopDailyBonusAlert();
    double getLatestAutoPopDailyBonusTime() const { return latestAutoPopTime; }
    void setLatestAutoPopDailyBonusTime(double seconds);

private:
    double getSecondsToNextClaim();

    double lastClaim = -1;                          // -1: none in this cycle
    double nextClaim = -1;                          // when the next claim is due; -1: now
    int index = 1;
    int timeZone = 0;                               // hours east of UTC
    int claimCount = 0;
    double latestAutoPopTime = 0;
    int monthlyBonusDay = 0;
    RewardDays rewards;                             // drawn for this cycle
};
