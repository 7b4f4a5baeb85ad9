#include <gtest/gtest.h>

#include "engine/actions/Easing.h"

using namespace engine;

namespace {

struct Curve {
    const char* name;
    EaseFunction function;
    float time, value;          // a point that lies on no other curve
};

const Curve kCurves[] = {
    {"sineIn", Easing::sineIn, 0.5f, 0.292893f},
    {"sineOut", Easing::sineOut, 0.5f, 0.707107f},
    {"sineInOut", Easing::sineInOut, 0.25f, 0.146447f},
    {"backIn", Easing::backIn, 0.5f, -0.087698f},
    {"backOut", Easing::backOut, 0.5f, 1.087698f},
    {"backInOut", Easing::backInOut, 0.25f, -0.099682f},
    {"backInOut, later", Easing::backInOut, 0.75f, 1.099682f},
    {"quarticOut", Easing::quarticOut, 0.5f, 0.9375f},
    {"exponentialOut", Easing::exponentialOut, 0.5f, 0.96875f},
    {"exponentialInOut", Easing::exponentialInOut, 0.25f, 0.015625f},
    {"elasticOut", Easing::elasticOut, 0.3f, 0.875f},
    {"bounceOut", Easing::bounceOut, 0.5f, 0.765625f},
    {"rateOut", Easing::rateOut(2), 0.25f, 0.5f},
};

TEST(Easing, RunsFromExactly0ToExactly1AlongItsCurve) {
    for (const Curve& curve : kCurves) {
        SCOPED_TRACE(curve.name);
        EXPECT_EQ(curve.function(0), 0);
        EXPECT_EQ(curve.function(1), 1);
        EXPECT_NEAR(curve.function(curve.time), curve.value, 1e-5);
    }
}

}  // namespace
