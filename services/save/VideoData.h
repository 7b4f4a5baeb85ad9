#pragma once

#include <array>

#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"

// Counts the rewarded videos of a day for each of the six things that they pay, and says whether one more may
// be offered. A count belongs to the local day of its last video. Times are seconds since 1970.
class VideoData : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    // As stored, without a look at the day.
    virtual double getLastWatchVideoForPreBoosterTime() { return slots[PreBooster].last; }
    virtual int getTodayWatchVideoForPreBoosterTimes() { return slots[PreBooster].today; }
    virtual double getLastWatchVideoForLivesTime() { return slots[Lives].last; }
    virtual int getTodayWatchVideoForLivesTimes() { return slots[Lives].today; }
    virtual double getLastWatchVideoForJewelsTime() { return slots[Jewels].last; }
    virtual int getTodayWatchVideoForJewelsTimes() { return slots[Jewels].today; }
    virtual double getLastWatchVideoForPlayOnTime() { return slots[PlayOn].last; }
    virtual int getTodayWatchVideoForPlayOnTimes() { return slots[PlayOn].today; }
    virtual double getLastWatchVideoForLevelCompletedTime() { return slots[LevelCompleted].last; }
    virtual int getTodayWatchVideoForLevelCompletedTimes() { return slots[LevelCompleted].today; }
    virtual double getLastWatchVideoForScrewBatteryTime() { return slots[ScrewBattery].last; }
    virtual int getTodayWatchVideoForScrewBatteryTimes() { return slots[ScrewBattery].today; }

    // Today's count; the first question of a new day resets it.
    int getTodayWatchVideoForPreBoosterTimesWithReset() { return getTodayWithReset(PreBooster); }
    int getTodayWatchVideoForLivesTimesWithReset() { return getTodayWithReset(Lives); }
    int getTodayWatchVideoForJewelsTimesWithReset() { return getTodayWithReset(Jewels); }
    int getTodayWatchVideoForPlayOnTimesWithReset() { return getTodayWithReset(PlayOn); }
    int getTodayWatchVideoForLevelCompletedTimesWithReset() { return getTodayWithReset(LevelCompleted); }
    int getTodayWatchVideoForScrewBatteryTimesWithReset() { return getTodayWithReset(ScrewBattery); }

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

    // Seconds until the next one may be watched; 0 or less: now.
    double getWatchVideoForLivesCoolTime();
    double getWatchVideoForJewelsCoolTime();
    double getWatchVideoForScrewBatteryCoolTime();

    bool isOpen();                  // the player has come far enough for rewarded videos
    bool ifShowVideoAD();           // and they are to be had on this device

    void save();

private:
    enum Purpose { PreBooster, Lives, Jewels, PlayOn, LevelCompleted, ScrewBattery, PurposeCount };

    struct Slot {
        double last = 0;
        int today = 0;
    };

    int getTodayWithReset(Purpose purpose);
    void setLast(Purpose purpose, double seconds);
    void setToday(Purpose purpose, int count);
    int getRemaining(Purpose purpose, int limit);

    std::array<Slot, PurposeCount> slots;
};
