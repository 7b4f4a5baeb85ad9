#pragma once

#include <functional>

namespace engine {

using EaseFunction = std::function<float(float)>;

// Easing curves, which change the speed of an action: `t` is the share of the time that has passed, the result is the
// progress to show. All give 0 at 0 and exactly 1 at 1. The back and elastic curves leave that range in between.
class Easing {
public:
    static float sineIn(float t);
    static float sineOut(float t);
    static float sineInOut(float t);
    static float backIn(float t);
    static float backOut(float t);
    static float backInOut(float t);
    static float quarticOut(float t);
    static float exponentialOut(float t);
    static float exponentialInOut(float t);
    static float elasticOut(float t);
    static float bounceOut(float t);

    // t^(1/rate): the higher the rate, the quicker the start.
    static EaseFunction rateOut(float rate);
};

}  // namespace engine
