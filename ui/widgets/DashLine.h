#pragma once

#include <vector>

#include "engine/sprites/DrawNode.h"

// A dashed line through some points whose dashes move along it. It shows nothing before its first update.
class DashLine : public engine::DrawNode {
public:
    // `length` is the length of a dash, `stipple` that of the gap behind it. In a second the dashes move by `speed`
    // percent of both lengths together, towards the first point, or away from it if negative.
    static DashLine* create(const engine::Vec2& from, const engine::Vec2& to, float width, float length, float stipple,
                            float speed);
    static DashLine* create(float width, float length, float stipple, float speed);

    explicit DashLine(float width);

    using engine::DrawNode::init;
    bool init(const engine::Vec2& from, const engine::Vec2& to, float width, float length, float stipple, float speed);
    bool init(float width, float length, float stipple, float speed);

    void addPath(const engine::Vec2& point);
    void startAnimation();
    void stopAnimation();
    void update(float dt) override;

    float getWidth() const { return width; }
    void setWidth(float value) { width = value; }           // the line is still drawn with its first width
    float getLength() const { return length; }
    void setLength(float value) { length = value; }
    float getStipple() const { return stipple; }
    void setStipple(float value) { stipple = value; }
    float getSpeed() const { return speed; }
    void setSpeed(float value) { speed = value; }

private:
    std::vector<engine::Vec2> path;
    float width, length = 0, stipple = 0, speed = 0;
    float phase = 0;                                        // where in dash and gap the line begins, in percent
};
