#include "engine/actions/Easing.h"

#include <cmath>
#include <numbers>

namespace engine {

namespace {

constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kBack = 1.70158f;                   // makes the back curves overshoot by a tenth of the way
constexpr float kBackInOut = kBack * 1.525f;        // the same for each half of `backInOut`

float back(float t, float strength) { return t * t * ((strength + 1) * t - strength); }

}  // namespace

float Easing::sineIn(float t) { return 1 - std::cos(t * kPi / 2); }

float Easing::sineOut(float t) { return std::sin(t * kPi / 2); }

float Easing::sineInOut(float t) { return (1 - std::cos(t * kPi)) / 2; }

float Easing::backIn(float t) { return back(t, kBack); }

float Easing::backOut(float t) { return 1 - back(1 - t, kBack); }

float Easing::backInOut(float t) {
    return t < 0.5f ? back(2 * t, kBackInOut) / 2 : 1 - back(2 - 2 * t, kBackInOut) / 2;
}

float Easing::quarticOut(float t) { return 1 - std::pow(1 - t, 4.0f); }

float Easing::exponentialOut(float t) { return t == 1 ? 1 : 1 - std::exp2(-10 * t); }

float Easing::exponentialInOut(float t) {
    if (t == 0 || t == 1) return t;
    return t < 0.5f ? std::exp2(20 * t - 10) / 2 : 1 - std::exp2(10 - 20 * t) / 2;
}

float Easing::elasticOut(float t) {
    if (t == 0 || t == 1) return t;
    constexpr float kPeriod = 0.3f;
    return std::exp2(-10 * t) * std::sin((t - kPeriod / 4) * 2 * kPi / kPeriod) + 1;
}

float Easing::bounceOut(float t) {
    // Four pieces of the same parabola; each bounce is lower than the one before.
    constexpr float kSteepness = 7.5625f, kUnit = 2.75f;
    if (t < 1 / kUnit) return kSteepness * t * t;
    if (t < 2 / kUnit) return kSteepness * (t - 1.5f / kUnit) * (t - 1.5f / kUnit) + 0.75f;
    if (t < 2.5f / kUnit) return kSteepness * (t - 2.25f / kUnit) * (t - 2.25f / kUnit) + 0.9375f;
    return t == 1 ? 1 : kSteepness * (t - 2.625f / kUnit) * (t - 2.625f / kUnit) + 0.984375f;
}

EaseFunction Easing::rateOut(float rate) {
    return [rate](float t) { return std::pow(t, 1 / rate); };
}

}  // namespace engine
