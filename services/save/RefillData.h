#pragma once

#include "framework/archive/LMCoding.h"
#include "services/save/FlyingRewards.h"
#include "services/save/UnlimitedPeriod.h"
#include "services/save/rewards/Reward.h"

// What lives and the screw battery have in common: playing uses them up, and time refills them to a maximum.
// Beside the real state there is a displayed copy ("Temp"), which follows when a flying reward arrives at the counter.
class RefillData : public lumaro2d::LMCoding {
public:
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    virtual bool isDefaultValue();              // nothing to save

    bool isFullReal() const { return real.count >= rules.maximum; }
    bool isEmptyReal();                         // nothing left and no unlimited period
    bool isInUnlimitedReal();                   // also forgets a period that has ended
    int getMaxNum() const { return rules.maximum; }

    // `overMax`: the count may exceed the maximum. `display`: the displayed copy changes at once too.
    void reward(int n, bool overMax, bool display);
    void rewardUnlimited(double seconds, bool display);
    void refill(bool display);

    void changeToDisplayTemp();                 // the counter stays at the present state until rewards arrive
    void addDisplayRewardTemp(Reward* reward);
    void finishDisplayRewardTemp(Reward* reward);
    void finishTempDisplay();
    void rewardTemp(int n, bool overMax);
    void rewardUnlimitedTemp(double seconds);
    bool isFullTemp() const { return shown.count >= rules.maximum; }
    bool isInUnlimitedTemp();

    // What the counter and its dialog show.
    int getDispalyNum() const { return display().count; }
    bool isDisplayFull() const { return display().count >= rules.maximum; }
    bool isDisplayInUnlimited();
    double getDisplayUnlimitedTime() const;     // seconds

protected:
    struct Rules {
        int maximum;
        int period;                             // seconds to refill one
        int cost;                               // what a level uses up
        RewardType unit;                        // the reward that adds to the count; others give unlimited minutes
        bool (Reward::*isOverMax)() const;      // whether such a reward may exceed the maximum
    };

    struct State {
        int count = 0;
        double refillStart = 0;                 // when the timer for the next one started; 0: it is off
        UnlimitedPeriod unlimited;
        bool operator==(const State&) const = default;
    };

    explicit RefillData(const Rules& rules);

    void updateReal();
    void updateTemp();
    void updateBoth();
    bool spend();                               // false when there is not enough
    double getDisplayNextTime() const;          // seconds until the timer adds the next one

    // Called when a flying reward has arrived: lives update the displayed copy then, the battery its real state.
    virtual void updateAfterTempReward() = 0;

    const State& display() const { return flying.isShowingCopy() ? shown : real; }
    bool isShowingCopy() const { return flying.isShowingCopy(); }

    const Rules rules;
    State real;
    State shown;

private:
    bool update(State& state) const;            // adds what the timer has refilled; true when `state` changed
    void fill(State& state) const;
    void take(State& state) const;
    void add(State& state, int n, bool overMax) const;
    void startUnlimited(State& state, double seconds) const;

    FlyingRewards flying;
};
