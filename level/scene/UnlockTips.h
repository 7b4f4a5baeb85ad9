#pragma once

#include "engine/scene/Node.h"
#include "services/config/GameTypes.h"

// The bubble on a locked booster that names its level. It goes by itself after a while.
class UnlockTips : public engine::Node {
public:
    static UnlockTips* create(BoostID booster);         // null for an unknown one
    using engine::Node::init;
    bool init(BoostID booster);

    void show();
    void hide();                                        // does nothing when it leaves already

private:
    bool isLeaving = false;
};
