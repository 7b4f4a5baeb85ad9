#pragma once

#include <string>

#include "engine/sprites/MotionStreak.h"

// A fading trail behind a moving node, which has the same length at every frame rate.
class MotionStreakEx : public engine::MotionStreak {
public:
    // `fade` is the life of a point in seconds, `minSeg` the shortest way between two points (-1: a fifth of the width),
    // `stroke` the width.
    static MotionStreakEx* create(float fade, float minSeg, float stroke, const engine::Color3& color,
                                  const std::string& file);
    static MotionStreakEx* create(float fade, float minSeg, float stroke, const engine::Color3& color,
                                  engine::Texture* texture);

    bool initWithFadeEx(float fade, float minSeg, float stroke, const engine::Color3& color, const std::string& file);
    bool initWithFadeEx(float fade, float minSeg, float stroke, const engine::Color3& color, engine::Texture* texture);
};
