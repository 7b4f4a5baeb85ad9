#pragma once

#include "engine/scene/Node.h"
#include "services/config/GameTypes.h"

// The bubble at a locked booster that says which level unlocks it. It disappears after three seconds.
class UnlockTips : public engine::Node {
public:
    static UnlockTips* create(BoostID booster);         // null for an unknown booster
    using engine::Node::init;
    bool init(BoostID booster);

    void show();
    void hide();                                        // does nothing when it is disappearing already

private:
    bool isLeaving = false;
};
