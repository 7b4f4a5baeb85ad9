#pragma once

#include "engine/base/Vector.h"

class Reward;

// The rewards that are shown flying to a counter. Until the last one has arrived, the counter shows an older copy of
// its record, which changes with each arrival.
class FlyingRewards {
public:
    FlyingRewards();
    ~FlyingRewards();

    bool isShowingCopy() const { return showingCopy; }
    void showCopy() { showingCopy = true; }
    void add(Reward* reward);
    void arrived(Reward* reward);
    void finish();                          // as if all of them had arrived

private:
    bool showingCopy = false;
    engine::Vector<Reward*> rewards;
};
