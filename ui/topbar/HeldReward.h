#pragma once

#include "engine/base/RefPtr.h"
#include "services/save/rewards/Reward.h"

// A reward that flies to its counter on the screen. The player owns it already, but the counter keeps its old number
// until `arrive` is called or this object is destroyed. So the number is right too if the player leaves the screen.
class HeldReward : public engine::Ref {
public:
    static HeldReward* create(Reward* reward);
    static HeldReward* create(RewardType type, int count);

    explicit HeldReward(Reward* reward);
    ~HeldReward() override;

    void arrive();                                  // updates the counters of this reward; a second call does nothing

private:
    engine::RefPtr<Reward> reward;                  // null once it has arrived
};
