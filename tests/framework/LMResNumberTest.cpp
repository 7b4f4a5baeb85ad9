#include "framework/resolution/LMResNumber.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "framework/resolution/LMResRect.h"
#include "framework/resolution/LMResSize.h"
#include "framework/resolution/LMResString.h"
#include "framework/resolution/LMResVec2.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr Size kAspect3{800, 1280}, kAspect4{720, 1280}, kAspect5{1080, 2160}, kAspect6{1080, 2400};
}

TEST(ResNumber, ReadsDrawnPixelsInDesignPoints) {
    for (const Size& screen : {kAspect4, kAspect6}) {
        useScreen(screen);
        EXPECT_FLOAT_EQ(17.777779f, LMResNumber(60, 304).floatValue());
        EXPECT_EQ(17, LMResNumber(60, 304).intValue());
        EXPECT_FLOAT_EQ(-50, LMResNumber(-75.0f, 104).floatValue());
        EXPECT_DOUBLE_EQ(100 / 2.25, LMResNumber(100.0, 204).doubleValue());
        EXPECT_FLOAT_EQ(30, LMResNumber::createFloatValue(30, 3));
        EXPECT_TRUE(LMResNumber(true, 304).boolValue());
    }
}

TEST(ResNumber, ChoosesTheValueOfTheNearestAspect) {
    struct Case {
        Size screen;
        LMResolutionType first, second, chosen;
    };
    const Case cases[] = {
        {kAspect4, 304, 306, 304}, {kAspect6, 304, 306, 306},
        {kAspect5, 304, 306, 306}, {kAspect5, 306, 304, 306},
        {kAspect3, 304, 306, 304}, {kAspect3, 306, 304, 304},
        {kAspect4, 104, 304, 304}, {kAspect6, 104, 304, 304},   // same aspect: the value set last
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(std::to_string(each.first) + ", " + std::to_string(each.second));
        useScreen(each.screen);
        LMResNumber* number = LMResNumber::create(each.first, each.first);
        number->setNumber(each.second, each.second);
        EXPECT_FLOAT_EQ(LMResNumber(each.chosen, each.chosen).floatValue(), number->floatValue());
    }
}

TEST(ResNumber, WithoutAValueWarnsAndReadsNothing) {
    useScreen(kAspect4);
    std::string lines;
    Log::setSink([&](const std::string& line) { lines += line + "\n"; });
    LMResNumber number(60, 304);
    number.clear();
    EXPECT_EQ(0, LMResNumber::create()->floatValue());
    EXPECT_EQ(0, number.floatValue());
    EXPECT_EQ(Vec2(), LMResVec2::create()->getPoint());
    EXPECT_EQ(Size(), LMResSize::create()->getSize());
    EXPECT_EQ(Rect(), LMResRect::create()->getRect());
    EXPECT_TRUE(LMResString::create()->getString()->empty());
    Log::setSink(nullptr);
    EXPECT_EQ("WARNING: LMResNumber can't find number for this resolution!\n"
              "WARNING: LMResNumber can't find number for this resolution!\n"
              "WARNING: LMResVec2 can't find point for this resolution!\n"
              "WARNING: LMResSize can't find size for this resolution!\n"
              "WARNING: LMResRect can't find rect for this resolution!\n"
              "WARNING: LMResString can't find string for this resolution!\n", lines);
}

TEST(ResNumber, TheWholeFamilyConvertsAndChooses) {
    useScreen(kAspect6);
    auto* point = LMResVec2::create({15, 30}, 104);
    EXPECT_EQ(Vec2(10, 20), point->getVec2());
    point->setVec2(30, 45, 106);
    point->setPoint({0, 0}, 104);
    EXPECT_EQ(Vec2(20, 30), point->getVec2());
    EXPECT_EQ((Size{40, 80}), LMResSize::createSizeValue({90, 180}, 204));
    EXPECT_EQ((Rect{{10, 20}, {30, 40}}), LMResRect::createRectValue({{15, 30}, {45, 60}}, 104));

    LMResString text("wide", 304);
    text.setString("tall", 306);
    EXPECT_EQ("tall", text.getString()->getString());
}
