#include "framework/resolution/LMResolutionManager.h"

#include <string>
#include <vector>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;

namespace {
LMResolutionManager* manager() { return LMResolutionManager::sharedInstance(); }

void expectSize(const Size& expected, const Size& size) {
    EXPECT_NEAR(expected.width, size.width, 0.001f);
    EXPECT_NEAR(expected.height, size.height, 0.001f);
}

Size turned(const Size& size) { return {size.height, size.width}; }
}  // namespace

TEST(Resolution, KnowsTheSizesThatLayoutsAreDrawnFor) {
    struct Case {
        LMResolutionType type;
        float width, height;
        LMDefinitionType definition;
        LMResolutionType aspect;
    };
    using enum LMDefinitionType;
    const Case cases[] = {
        {1, 480, 640, D480P, 1}, {4, 480, 854, D480P, 4}, {106, 720, 1558, D720P, 6}, {207, 1080, 2592, D1080P, 7},
        {304, 1620, 2880, D1620P, 4}, {306, 1620, 3506, D1620P, 6},
        {0, 480, 854, None, 4}, {8, 480, 854, None, 4}, {100, 480, 854, None, 4}, {401, 480, 854, None, 4},
        {-96, 480, 854, None, 4},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(each.type);
        EXPECT_EQ(each.width, LMResolution::getPortraitWidth(each.type));
        EXPECT_EQ(each.height, LMResolution::getPortraitHeight(each.type));
        EXPECT_EQ(each.definition, LMResolution::getDefinition(each.type));
        EXPECT_EQ(each.aspect, LMResolutionManager::getFitResolutionType(each.type));
    }
    EXPECT_EQ("1620x2880", LMResolution::getDescription(304));
    EXPECT_EQ((std::vector<LMResolutionType>{201, 202, 203, 204, 205, 206, 207}), LMResolution::getResolutions(D1080P));
    EXPECT_TRUE(LMResolution::getResolutions(None).empty());
}

TEST(ResolutionManager, FitsEveryScreenHoweverItIsHeld) {
    struct Case {
        Size frame;                         // in portrait
        std::initializer_list<LMResolutionType> supported;
        LMResolutionType type, aspect;
        float scale;
        Size design;
    };
    const Case cases[] = {
        {{720, 1280}, {104, 204}, 104, 4, 1.5f, {480, 853.3333f}},
        {{1080, 1920}, {104, 204}, 204, 4, 2.25f, {480, 853.3333f}},
        {{1440, 2560}, {104, 204}, 204, 4, 2.25f, {480, 853.3333f}},
        {{1080, 2400}, {104, 204}, 206, 6, 2.25f, {480, 1066.6667f}},
        {{720, 1600}, {104, 204}, 106, 6, 1.5f, {480, 1066.6667f}},
        {{1080, 2160}, {104, 204}, 205, 5, 2.25f, {480, 960}},
        {{800, 1280}, {104, 204}, 103, 3, 1.5f, {480, 768}},
        {{480, 800}, {104, 204}, 103, 3, 1.5f, {480, 800}},
        {{1536, 2048}, {104, 204}, 201, 1, 2.25f, {480, 640}},
        {{1080, 2640}, {104, 204}, 207, 7, 2.25f, {480, 1152}},     // longer than any layout
        {{1000, 1000}, {104, 204}, 201, 1, 2.25f, {480, 640}},
        {{900, 1600}, {104, 204}, 104, 4, 1.5f, {480, 853.3333f}},  // equally near: the first
        {{900, 1600}, {204, 104}, 204, 4, 2.25f, {480, 853.3333f}},
        {{1080, 2400}, {}, 6, 6, 1, {480, 1066.6667f}},
        {{1536, 2048}, {}, 1, 1, 1, {480, 640}},
    };
    for (const Case& each : cases) {
        for (bool landscape : {false, true}) {
            const Size frame = landscape ? turned(each.frame) : each.frame;
            SCOPED_TRACE(std::to_string(frame.width) + " x " + std::to_string(frame.height));
            useScreen(frame, each.supported);
            EXPECT_EQ(each.type, manager()->getResolutionType());
            EXPECT_EQ(each.aspect, manager()->getFitResolutionType());
            EXPECT_EQ(each.scale, manager()->getFitContentScale());
            const bool isWide = frame.width > frame.height;
            expectSize(isWide ? turned(each.design) : each.design, manager()->getDesignResolutionSize());
        }
    }
}

TEST(ResolutionManager, WithoutContinuousLayoutTakesTheClosestSupportedScreen) {
    struct Case {
        Size frame;
        std::initializer_list<LMResolutionType> supported;
        LMResolutionType type;
    };
    const Case cases[] = {
        {{720, 1280}, {204, 104}, 104},         // exactly
        {{1080, 2400}, {104, 204}, 204},        // the larger of two smaller ones
        {{500, 900}, {204, 104}, 104},          // the smaller of two larger ones
        {{900, 1600}, {104, 204}, 104},         // equally near: the first
        {{901, 1600}, {104, 204}, 204},
        {{768, 1024}, {104, 201, 204}, 201},    // the aspect counts before the width
    };
    std::vector<std::string> lines;
    for (const Case& each : cases) {
        SCOPED_TRACE(each.frame.width);
        useScreen(each.frame, each.supported);
        Log::setSink([&](const std::string& line) { lines.push_back(line); });
        manager()->disableContinuousLayout(true);
        Log::setSink(nullptr);
        EXPECT_EQ(each.type, manager()->getResolutionType());
    }
    EXPECT_EQ(2 * std::size(cases), lines.size());

    useScreen({720, 1280});
    manager()->disableContinuousLayout(false);
    expectSize({480, 854}, manager()->getDesignResolutionSize());
    manager()->setSupportResolutions({});
    EXPECT_EQ(104, manager()->getResolutionType());
}

TEST(ResolutionManager, ContinuousLayoutKeepsToItsBounds) {
    useScreen({1080, 2640});
    manager()->enableContinuousLayout(302, 306, true);
    EXPECT_EQ(2, manager()->getMinContinuousResolution());
    EXPECT_EQ(6, manager()->getMaxContinuousResolution());
    EXPECT_EQ(206, manager()->getResolutionType());
    expectSize({480, 1039}, manager()->getDesignResolutionSize());
    EXPECT_NEAR(480.0f / 1039, manager()->getPortraitScreenRatio(), 0.0001f);

    manager()->enableTestFrameSize({1536, 2048});       // replaces the device's screen size
    EXPECT_EQ(202, manager()->getResolutionType());
    expectSize({480, 720}, manager()->getDesignResolutionSize());
}

TEST(ResolutionManager, SupportsAScreenOnce) {
    useScreen({720, 1280});
    manager()->addSupportResolutionType(104);
    manager()->addSupportResolution(nullptr);
    manager()->addSupportResolution(LMResolution::create(306));
    EXPECT_EQ(3, manager()->getSupportResolutions().size());
    EXPECT_TRUE(manager()->isSupportResolutionType(306));
    EXPECT_FALSE(manager()->isSupportResolution(nullptr));
    manager()->setSupportResolutions(manager()->getSupportResolutions());
    EXPECT_EQ(3, manager()->getSupportResolutions().size());
}
