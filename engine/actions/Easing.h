#pragma once

#include <functional>

namespace engine {

using EaseFunction = std::function<float(float)>;

// The curves that bend the progress of an action. All give 0 at 0 and exactly 1 at 1; the back and elastic curves leave
// that range on the way.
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
