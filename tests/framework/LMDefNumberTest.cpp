#include "framework/resolution/LMDefNumber.h"

#include <string>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "framework/resolution/LMDefRect.h"
#include "framework/resolution/LMDefSize.h"
#include "framework/resolution/LMDefString.h"
#include "framework/resolution/LMDefVec2.h"
#include "framework/values/LMDictionary.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;
using enum LMDefinitionType;

namespace {
LMDictionary* dictionary(std::initializer_list<std::pair<const char*, const char*>> texts) {
    LMDictionary* result = LMDictionary::create();
    for (const auto& [key, text] : texts) result->set(LMString::create(text), key);
    return result;
}
}  // namespace

TEST(DefNumber, ReadsTheDevicesNumberElseThatOfTheLargestOther) {
    struct Case {
        LMResolutionType device;
        std::initializer_list<std::pair<const char*, const char*>> numbers;
        float points, pixels;
    };
    const Case cases[] = {
        {204, {{"D720P", "10"}, {"D1080P", "15"}}, 6.6666665f, 15},
        {104, {{"D720P", "10"}, {"D1080P", "15"}}, 6.6666665f, 10},
        {304, {{"D1080P", "15"}}, 6.6666665f, 22.5f},
        {204, {{"D480P", "7"}, {"D720P", "9"}, {"D1620P", "27"}}, 8, 18},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.device);
        useScreen({720, 1280}, {each.device});
        const LMDefNumber* number = LMDefNumber::create(dictionary(each.numbers));
        EXPECT_FLOAT_EQ(each.points, number->floatValue());
        EXPECT_EQ(static_cast<int>(each.points), number->intValue());
        EXPECT_NEAR(each.points, number->doubleValue(), 1e-6);
        EXPECT_FLOAT_EQ(each.pixels, number->floatValueInPixel());
        EXPECT_EQ(static_cast<int>(each.pixels), number->intValueInPixel());
    }
    EXPECT_TRUE(LMDefNumber::createBoolValue(true, D480P));
}

TEST(DefNumber, WithoutANumberWarnsAndReadsNothing) {
    std::string lines;
    Log::setSink([&](const std::string& line) { lines += line + "\n"; });
    LMDefNumber number(3, D480P);
    number.clear();
    EXPECT_FALSE(number.boolValue());
    EXPECT_EQ(0, LMDefNumber::create(static_cast<LMDictionary*>(nullptr))->floatValueInPixel());
    Log::setSink(nullptr);
    EXPECT_EQ("WARNING: LMDefNumber can't find number for this definition!\n"
              "WARNING: LMDefNumber can't find number for this definition!\n", lines);
}

TEST(DefNumber, TheWholeFamilyConvertsAndFallsBackToTheLastValue) {
    useScreen({720, 1280});
    LMDefVec2 point({10, 20}, D480P);
    point.setPoint({27, 54}, D1620P);
    EXPECT_EQ(Vec2(8, 16), point.getVec2());
    point.setVec2(10, 20, D480P);
    EXPECT_EQ(Vec2(10, 20), point.getVec2());
    point.setVec2(3, 6, D720P);
    EXPECT_EQ(Vec2(2, 4), point.getVec2());

    EXPECT_EQ(Vec2(4, 8), LMDefVec2::create(dictionary({{"D480P", "{1,2}"}, {"D1080P", "{9,18}"}}))->getPoint());
    EXPECT_EQ(Vec2(), LMDefVec2::create(dictionary({{"D720P", "nine"}}))->getPoint());
    EXPECT_FLOAT_EQ(853.3333f, LMDefSize::create(dictionary({{"D1080P", "{1080,1920}"}}))->getSize().height);
    EXPECT_EQ((Rect{{2, 4}, {6, 8}}), LMDefRect::createRectValue({{3, 6}, {9, 12}}, D720P));
    EXPECT_EQ("large", LMDefString::createStringValue("large", D1080P));
}
