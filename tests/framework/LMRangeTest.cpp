#include "framework/values/LMRange.h"

#include <gtest/gtest.h>

#include "framework/values/LMVec2.h"

using namespace lumaro2d;

TEST(LMVec2, ReadsTwoNumbersWithACommaBetween) {
    const std::pair<const char*, engine::Vec2> cases[] = {
        {"3,4", {3, 4}}, {"3", {3, 0}}, {"", {0, 0}}, {",4", {0, 4}}, {"3,4,5", {3, 4}}, {"a,b", {0, 0}},
        {"1.5, 2.5", {1.5f, 2.5f}},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(LMVec2(std::string(text)).getVec2(), expected) << text;
}

TEST(LMRange, KeepsItsEndsInOrder) {
    LMRange range(5, 2);
    EXPECT_TRUE(range.contains(2) && range.contains(5));
    EXPECT_FALSE(range.contains(1) || range.contains(6));

    range.setFrom(8);
    EXPECT_EQ(range.intFrom(), 5);
    EXPECT_EQ(range.intTo(), 8);
    range.setTo(1);
    EXPECT_EQ(range.intFrom(), 1);
    EXPECT_EQ(range.intTo(), 5);
    range.setFrom(5.5f);
    EXPECT_EQ(range.floatFrom(), 5);
    EXPECT_EQ(range.floatTo(), 5.5f);
    EXPECT_EQ(range.intTo(), 5);
}

TEST(LMRange, ATextWithOneNumberReachesToZero) {
    const LMRange range(std::string("-3"));
    EXPECT_EQ(range.floatFrom(), -3);
    EXPECT_EQ(range.floatTo(), 0);
    EXPECT_TRUE(LMRange(std::string("7,2")).contains(2.5f));
}
