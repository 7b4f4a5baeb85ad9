#pragma once

#include <functional>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "level/model/elements/EffectType.h"

namespace engine {
class SkeletonAnimation;
}
class MissileMission;

enum RocketType : int {
    kRocketMissile = 1,
    kRocketFirework = 2,
};

// A rocket on its way to a cell, moved by `AnimationLayer`. A missile chooses a new target when more rockets aim at its
// old one than are needed.
class RocketSprite : public engine::Node {
public:
    static RocketSprite* create(RocketType type, MissileMission* mission);
    RocketSprite();
    ~RocketSprite() override;
    using engine::Node::init;
    bool init(RocketType type, MissileMission* mission);    // false without a mission

    std::function<void(RocketSprite*)> hitCallback;

    RocketType getRocketType() const { return type; }
    engine::SkeletonAnimation* getLockedAni();              // marks the target; null when its files are missing
    void updateTarget(float dt);
    void explode();
    void beginRotate() { isRotating = true; }               // from now on it points in its direction of flight
    void endRotate() { isRotating = false; }
    void setPosition(const engine::Vec2& position) override;

    virtual MissileMission* getMissileMission() const { return mission; }
    virtual void setMissileMission(MissileMission* value);
    virtual EffectType getEffectType() const { return effect; }         // what goes off where it lands
    virtual void setEffectType(EffectType value) { effect = value; }
    virtual int getFromRow() const { return fromRow; }
    virtual void setFromRow(int value) { fromRow = value; }
    virtual int getFromCol() const { return fromCol; }
    virtual void setFromCol(int value) { fromCol = value; }
    virtual bool getIsWatered() const { return isWatered; }             // it carries water
    virtual void setIsWatered(bool value) { isWatered = value; }
    virtual engine::Vec2 getCurrentVelocity() const { return velocity; }        // offset of the last move
    virtual void setCurrentVelocity(const engine::Vec2& value) { velocity = value; }

    // Children of the `AnimationLayer`.
    virtual engine::Node* getTailNode1() const { return tail1; }
    virtual void setTailNode1(engine::Node* value) { tail1 = value; }
    virtual engine::Node* getTailNode2() const { return tail2; }
    virtual void setTailNode2(engine::Node* value) { tail2 = value; }

private:
    RocketType type = kRocketMissile;
    bool isRotating = false;
    engine::RefPtr<engine::SkeletonAnimation> lockedAnimation;
    engine::RefPtr<MissileMission> mission;
    EffectType effect = kEffectNone;
    int fromRow = 0, fromCol = 0;
    bool isWatered = false;
    engine::Vec2 velocity;
    engine::Node* tail1 = nullptr;
    engine::Node* tail2 = nullptr;
};
