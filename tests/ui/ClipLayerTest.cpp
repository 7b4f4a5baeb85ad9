#include "ui/toolkit/LMClipLayer.h"

#include "engine/scene/ColorLayer.h"
#include "tests/engine/SmallScreen.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr Color3 kRed{255, 0, 0}, kGreen{0, 255, 0};

class ClipLayer : public SmallScreen {
protected:
    // Adds a clip layer with a box of one colour that is much larger than the layer.
    static LMClipLayer* addClip(Node* parent, const Rect& rect, const Color3& color) {
        LMClipLayer* clip = LMClipLayer::create(rect.size);
        clip->setPosition(rect.origin);
        fill(clip, color);
        parent->addChild(clip);
        return clip;
    }

    static void fill(Node* parent, const Color3& color) {
        auto* box = ColorLayer::create({color.r, color.g, color.b, 255}, {400, 400});
        box->setPosition({-200, -200});
        parent->addChild(box);
    }
};
}  // namespace

TEST_F(ClipLayer, ShowsItsChildrenOnlyInItsRectangleInsideScaledParents) {
    Node* parent = Node::create();
    parent->setScale(0.5f);
    parent->setPosition({20, 10});
    scene->addChild(parent);
    LMClipLayer* clip = addClip(parent, {{20, 20}, {40, 40}}, kGreen);      // x 30 to 50, y 20 to 40
    step();
    EXPECT_EQ(at(31, 21), kGreen);
    EXPECT_EQ(at(49, 39), kGreen);
    EXPECT_EQ(at(28, 30), kBlack);
    EXPECT_EQ(at(51, 30), kBlack);
    EXPECT_EQ(at(40, 41), kBlack);

    clip->setPosition({60, 20});
    step();
    EXPECT_EQ(at(40, 30), kBlack);
    EXPECT_EQ(at(60, 30), kGreen);

    clip->setClipToBounds(false);
    step();
    EXPECT_EQ(at(5, 5), kGreen);
}

TEST_F(ClipLayer, AnInnerRectangleReplacesTheOuterOneWhileItsChildrenAreDrawn) {
    LMClipLayer* outer = addClip(scene, {{20, 20}, {40, 40}}, kRed);
    addClip(outer, {{20, 10}, {40, 10}}, kGreen);                           // x 40 to 80, y 30 to 40
    auto* last = ColorLayer::create({255, 255, 255, 255}, {100, 5});
    outer->addChild(last);
    step();
    EXPECT_EQ(at(30, 35), kRed);
    EXPECT_EQ(at(50, 35), kGreen);
    EXPECT_EQ(at(70, 35), kGreen);
    EXPECT_EQ(at(70, 50), kBlack);
    EXPECT_EQ(at(50, 22), kWhite);
    EXPECT_EQ(at(70, 22), kBlack);
    EXPECT_FALSE(Window::getCurrent()->isScissorEnabled());
}
