#pragma once

#include "engine/actions/MoveTo.h"

namespace lumaro2d {

// Moves a node along one axis and leaves the other alone. Other moves along the same axis add up with it.
class LMMoveAxis : public engine::MoveTo {
public:
    virtual bool init(float duration, float target);
    void update(float t) override;

protected:
    explicit LMMoveAxis(int axis) : axis(axis) {}
    float getEnd() const { return end[axis]; }

private:
    int axis;                                       // 0 is x, 1 is y
};

class LMMoveX : public LMMoveAxis {
public:
    static LMMoveX* create(float duration, float x);
    LMMoveX* clone() const override;

private:
    LMMoveX() : LMMoveAxis(0) {}
};

class LMMoveY : public LMMoveAxis {
public:
    static LMMoveY* create(float duration, float y);
    LMMoveY* clone() const override;

private:
    LMMoveY() : LMMoveAxis(1) {}
};

}  // namespace lumaro2d
