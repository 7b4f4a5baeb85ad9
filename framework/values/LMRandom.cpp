#include "framework/values/LMRandom.h"

#include <algorithm>

#include "engine/base/Random.h"

namespace lumaro2d {

namespace {
constexpr float kBelowOne = 0x1.fffffep-1f;     // the highest outputs of the generator would round to 1
}

bool LMRandom::randomBool() { return random0_1() >= 0.5f; }
float LMRandom::random0_1() { return std::min(engine::Random::getGenerator()() * 0x1p-32f, kBelowOne); }
float LMRandom::randomPercent() { return 100 * random0_1(); }

int LMRandom::randomIntBetween(int a, int b) { return engine::Random::between(a, b); }
int LMRandom::randomIntRange(int centre, int spread) { return randomIntBetween(centre - spread, centre + spread); }
int LMRandom::randomInt(int n) { return randomIntBetween(0, n); }

float LMRandom::randomFloatBetween(float a, float b) {
    const auto [low, high] = std::minmax(a, b);
    return low == high ? low : low + (high - low) * random0_1();
}

float LMRandom::randomFloatRange(float centre, float spread) {
    return randomFloatBetween(centre - spread, centre + spread);
}

float LMRandom::randomFloat(float x) { return randomFloatBetween(0, x); }

}  // namespace lumaro2d
