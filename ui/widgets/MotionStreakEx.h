#pragma once

#include <string>

#include "engine/sprites/MotionStreak.h"

// A fading trail behind a moving node, which has the same length at every frame rate.
class MotionStreakEx : public engine::MotionStreak {
public:
    // `fade` is how many seconds a point of the trail lasts, `minSeg` the shortest distance between two points (-1: a
    // fifth of the width), and `stroke` the width.
    static MotionStreakEx* create(float fade, float minSeg, float stroke, const engine::Color3& color,
                                  const std::string& file);
    static MotionStreakEx* create(float fade, float minSeg, float stroke, const engine::Color3& color,
                                  engine::Texture* texture);

    bool initWithFadeEx(float fade, float minSeg, float stroke, const engine::Color3& color, const std::string& file);
    bool initWithFadeEx(float fade, float minSeg, float stroke, const engine::Color3& color, engine::Texture* texture);
};
