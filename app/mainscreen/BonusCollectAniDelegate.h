#pragma once

#include "engine/base/Geometry.h"
#include "ui/toolkit/LMLayerBase.h"

class Reward;

// Where a reward flies to.
enum class CollectAniType : int {
    Jewels = 0,                         // also for rewards without a place of their own
    Coins = 1,
    Lives = 2,
    Boosters = 3,                       // the start button
    Head = 4,                           // the settings button
    HeadFrame = 5,                      // the settings button
};
inline bool isOfProfile(CollectAniType type) { return type == CollectAniType::Head || type == CollectAniType::HeadFrame; }

// A screen over which rewards fly to the counters and buttons that they feed. It covers the window from its origin.
class BonusCollectAniDelegate : public lumaro2d::LMLayerBase {
public:
    // The player has the reward already; its counter keeps the old number until the icon arrives. The flight may take
    // the icon from its parent and remove it: hold a `RefPtr` to go on using it. Null is ignored.
    virtual void playCollectAni(engine::Node* icon, Reward* reward);

    virtual engine::Vec2 getDesPos(CollectAniType type) = 0;        // in the world
    virtual engine::Node* getDesNode(CollectAniType type) = 0;      // jumps when something arrives; may be null
};
