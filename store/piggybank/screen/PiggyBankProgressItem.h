#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class ProgressTimer;
}

// A bar that tells how full the piggy bank is. Three heaps of jewels mark zero, the number from which the bank can be
// bought, and the maximum.
class PiggyBankProgressItem : public engine::Node {
public:
    static PiggyBankProgressItem* create();
    bool init() override;

    void setDisplayNum(int count);                  // jewels

private:
    void addMarker(int number, int jewels, const engine::Vec2& place, float textDrop);

    engine::ProgressTimer* bar = nullptr;           // a child; null without its picture
    int minNum = 0, maxNum = 0;
};
