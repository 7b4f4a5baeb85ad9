#pragma once

#include "engine/base/Ref.h"
#include "services/save/FlyingRewards.h"
#include "services/save/rewards/Reward.h"

// What coins and jewels have in common: a count, and a displayed copy that follows when a flying reward arrives.
class CurrencyData : public engine::Ref {
public:
    void dataChanged() { changed = true; }
    bool isCoderNeed() const { return changed; }
    void coderCompleted() { changed = false; }

    // `display`: the displayed copy changes at once too.
    void reward(int n, bool display);
    bool use(int n, bool display);          // false, with nothing spent, when there is not enough

    void changeToDisplayTemp();             // the counter stays at the present count until rewards arrive
    void addDisplayRewardTemp(Reward* reward);
    void finishDisplayRewardTemp(Reward* reward);
    void rewardTemp(int n) { displayCount += n; }
    void finishTempDisplay();

protected:
    CurrencyData(RewardType type, int count) : type(type), count(count), displayCount(count) {}
    int getReal() const { return count; }
    int getDisplay() const { return flying.isHoldingBack() ? displayCount : count; }

private:
    RewardType type;                        // the kind of reward that feeds the counter
    bool changed = false;
    int count;
    int displayCount;
    FlyingRewards flying;
};
