#pragma once

#include "engine/base/Ref.h"
#include "services/save/FlyingRewards.h"
#include "services/save/rewards/Reward.h"

// The base of coins and jewels. While rewards fly across the screen to the counter, the counter shows a second,
// displayed count, which grows when they arrive.
class CurrencyData : public engine::Ref {
public:
    void dataChanged() { changed = true; }
    bool isCoderNeed() const { return changed; }
    void coderCompleted() { changed = false; }

    // `display`: the displayed count changes at once too.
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
    int getDisplay() const { return flying.isShowingCopy() ? displayCount : count; }

private:
    RewardType type;                        // the type of reward that adds to the count
    bool changed = false;
    int count;
    int displayCount;
    FlyingRewards flying;
};
