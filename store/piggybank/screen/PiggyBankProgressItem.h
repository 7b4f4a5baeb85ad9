#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class ProgressTimer;
}

// How full the piggy bank is: a bar with heaps of jewels at nothing, at what is enough to open it, and at the most.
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
