#pragma once

#include <array>

#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"
#include "services/save/DailyCount.h"

// Counts the rewarded videos of a day for each of their six purposes, a free life for example, and says whether one
// more may be offered. Times are seconds since 1970.
class VideoData : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    // The stored values, which may be of an earlier day.
    virtual double getLastWatchVideoForPreBoosterTime() { return counts[PreBooster].last; }
    virtual int getTodayWatchVideoForPreBoosterTimes() { return counts[PreBooster].today; }
    virtual double getLastWatchVideoForLivesTime() { return counts[Lives].last; }
    virtual int getTodayWatchVideoForLivesTimes() { return counts[Lives].today; }
    virtual double getLastWatchVideoForJewelsTime() { return counts[Jewels].last; }
    virtual int getTodayWatchVideoForJewelsTimes() { return counts[Jewels].today; }
    virtual double getLastWatchVideoForPlayOnTime() { return counts[PlayOn].last; }
    virtual int getTodayWatchVideoForPlayOnTimes() { return counts[PlayOn].today; }
    virtual double getLastWatchVideoForLevelCompletedTime() { return counts[LevelCompleted].last; }
    virtual int getTodayWatchVideoForLevelCompletedTimes() { return counts[LevelCompleted].today; }
    virtual double getLastWatchVideoForScrewBatteryTime() { return counts[ScrewBattery].last; }
    virtual int getTodayWatchVideoForScrewBatteryTimes() { return counts[ScrewBattery].today; }

    // Today's count. The first call on a new day resets it to 0.
    int getTodayWatchVideoForPreBoosterTimesWithReset() { return counts[PreBooster].getToday(this); }
    int getTodayWatchVideoForLivesTimesWithReset() { return counts[Lives].getToday(this); }
    int getTodayWatchVideoForJewelsTimesWithReset() { return counts[Jewels].getToday(this); }
    int getTodayWatchVideoForPlayOnTimesWithReset() { return counts[PlayOn].getToday(this); }
    int getTodayWatchVideoForLevelCompletedTimesWithReset() { return counts[LevelCompleted].getToday(this); }
    int getTodayWatchVideoForScrewBatteryTimesWithReset() { return counts[ScrewBattery].getToday(this); }

    void setLastWatchVideoForPreBoosterTime(double seconds) { setLast(PreBooster, seconds); }
    void setLastWatchVideoForLivesTime(double seconds) { setLast(Lives, seconds); }
    void setLastWatchVideoForJewelsTime(double seconds) { setLast(Jewels, seconds); }
    void setLastWatchVideoForPlayOnTime(double seconds) { setLast(PlayOn, seconds); }
    void setLastWatchVideoForLevelCompletedTime(double seconds) { setLast(LevelCompleted, seconds); }
    void setLastWatchVideoForScrewBatteryTime(double seconds) { setLast(ScrewBattery, seconds); }

    void setTodayWatchVideoForPreBoosterTimes(int count) { setToday(PreBooster, count); }
    void setTodayWatchVideoForLivesTimes(int count) { setToday(Lives, count); }
    void setTodayWatchVideoForJewelsTimes(int count) { setToday(Jewels, count); }
    void setTodayWatchVideoForPlayOnTimes(int count) { setToday(PlayOn, count); }
    void setTodayWatchVideoForLevelCompletedTimes(int count) { setToday(LevelCompleted, count); }
    void setTodayWatchVideoForScrewBatteryTimes(int count) { setToday(ScrewBattery, count); }

    // Videos left today, never below 0.
    int getTodayWatchVideoForPreBoosterRemainTimes(LevelScene scene);
    int getTodayWatchVideoForLivesRemainTimes();
    int getTodayWatchVideoForJewelsRemainTimes();
    int getTodayWatchVideoForPlayOnRemainTimes(LevelScene scene);
    int getTodayWatchVideoForLevelCompletedRemainTimes();
    int getTodayWatchVideoForScrewBatteryRemainTimes();
    bool canWatchVideoForPreBooster(LevelScene scene, int level);

    // Seconds until the next video may be watched; 0 or less: now. For lives and battery it is the time until
    // midnight, so ask only when none is left today.
    double getWatchVideoForLivesCoolTime();
    double getWatchVideoForJewelsCoolTime();
    double getWatchVideoForScrewBatteryCoolTime();

    bool isOpen();                  // the player has come far enough for rewarded videos
    bool ifShowVideoAD();           // `isOpen`, a video was loaded before, and ads aren't disabled

    void save();

private:
    enum Purpose { PreBooster, Lives, Jewels, PlayOn, LevelCompleted, ScrewBattery, PurposeCount };

    void setLast(Purpose purpose, double seconds);
    void setToday(Purpose purpose, int count);

    std::array<DailyCount, PurposeCount> counts;
    std::array<double, PurposeCount> countedAt{};       // when each count was last set in this run
};
