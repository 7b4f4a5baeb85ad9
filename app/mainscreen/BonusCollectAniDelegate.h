#pragma once

#include "engine/base/Geometry.h"
#include "ui/toolkit/LMLayerBase.h"

class Reward;

// Where a reward flies to.
enum class CollectAniType : int {
    Jewels = 0,                         // also for rewards without a counter of their own
    Coins = 1,
    Lives = 2,
    Boosters = 3,                       // the start button
    Head = 4,                           // the settings button
    HeadFrame = 5,                      // the settings button
};
inline bool isOfProfile(CollectAniType type) { return type == CollectAniType::Head || type == CollectAniType::HeadFrame; }

// A screen on which rewards fly to their counter or button. It is as large as the window and has the same origin.
class BonusCollectAniDelegate : public lumaro2d::LMLayerBase {
public:
    // Lets a reward's icon fly to its counter. The player owns the reward already; the counter keeps its old number
    // until the icon arrives. The icon may be removed from its parent: hold a `RefPtr` to keep it. Null is ignored.
    virtual void playCollectAni(engine::Node* icon, Reward* reward);

    virtual engine::Vec2 getDesPos(CollectAniType type) = 0;        // in world coordinates
    virtual engine::Node* getDesNode(CollectAniType type) = 0;      // swells when a reward arrives; may be null
};
