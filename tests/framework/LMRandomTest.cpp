#include "framework/values/LMRandom.h"

#include <algorithm>
#include <functional>
#include <set>

#include <gtest/gtest.h>

#include "engine/base/Random.h"

using namespace lumaro2d;

TEST(LMRandom, WholeNumbersReachBothEnds) {
    const struct { std::function<int()> draw; int low, high; } cases[] = {
        {[] { return LMRandom::randomIntBetween(9, 2); }, 2, 9},
        {[] { return LMRandom::randomIntRange(10, 3); }, 7, 13},
        {[] { return LMRandom::randomInt(-4); }, -4, 0},
        {[] { return static_cast<int>(LMRandom::randomBool()); }, 0, 1},
    };
    engine::Random::seed(1);
    for (const auto& [draw, low, high] : cases) {
        std::set<int> drawn;
        for (int i = 0; i < 1000; ++i) drawn.insert(draw());
        EXPECT_EQ(*drawn.begin(), low);
        EXPECT_EQ(*drawn.rbegin(), high);
        EXPECT_EQ(static_cast<int>(drawn.size()), high - low + 1);
    }
}

TEST(LMRandom, FractionsStayBelowTheirUpperEnd) {
    const struct { std::function<float()> draw; float low, high; } cases[] = {
        {LMRandom::random0_1, 0, 1},
        {LMRandom::randomPercent, 0, 100},
        {[] { return LMRandom::randomFloat(-2); }, -2, 0},
        {[] { return LMRandom::randomFloatRange(5, -1); }, 4, 6},
    };
    engine::Random::seed(1);
    for (const auto& [draw, low, high] : cases) {
        float least = high, most = low;
        for (int i = 0; i < 1000; ++i) {
            const float drawn = draw();
            least = std::min(least, drawn);
            most = std::max(most, drawn);
        }
        EXPECT_GE(least, low);
        EXPECT_LT(most, high);
        EXPECT_LT(least, low + 0.01f * (high - low));
        EXPECT_GT(most, high - 0.01f * (high - low));
    }
}

TEST(LMRandom, AnEmptyRangeTakesNoDraw) {
    engine::Random::seed(1);
    const auto before = engine::Random::getGenerator();
    EXPECT_EQ(LMRandom::randomIntBetween(5, 5), 5);
    EXPECT_EQ(LMRandom::randomFloatBetween(3, 3), 3);
    EXPECT_EQ(engine::Random::getGenerator(), before);
}
