#pragma once

#include "engine/base/RefPtr.h"
#include "services/save/rewards/Reward.h"

// A reward that is shown flying to its counter. The player has it already, but the counter keeps its old number until
// `arrive`, or until nobody holds this object any more: whoever leaves the screen meanwhile finds the right number.
class HeldReward : public engine::Ref {
public:
    static HeldReward* create(Reward* reward);
    static HeldReward* create(RewardType type, int count);

    explicit HeldReward(Reward* reward);
    ~HeldReward() override;

    void arrive();                                  // updates every counter on screen; a second call does nothing

private:
    engine::RefPtr<Reward> reward;                  // null once it has arrived
};
