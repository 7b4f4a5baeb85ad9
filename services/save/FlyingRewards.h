#pragma once

#include "engine/base/Vector.h"

class Reward;

// The rewards that are shown flying to a counter. While any is on its way the counter shows a held-back copy
// of its record; with the last arrival it shows the record itself again.
class FlyingRewards {
public:
    FlyingRewards();
    ~FlyingRewards();

    bool isHoldingBack() const { return holdingBack; }
    void holdBack() { holdingBack = true; }
    void add(Reward* reward);
    void arrived(Reward* reward);
    void finish();                          // as if all of them had arrived

private:
    bool holdingBack = false;
    engine::Vector<Reward*> rewards;
};
