#include "engine/render/Texture.h"
#include "engine/scene/ColorLayer.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "tests/engine/SmallScreen.h"

using namespace engine;

namespace {

constexpr Color3 kRed{255, 0, 0}, kGreen{0, 255, 0};

class Clipping : public SmallScreen {
protected:
    // A plain rectangle, whose origin is its bottom left corner.
    static Node* createBox(const Rect& rect, const Color3& color = kWhite) {
        Node* box = ColorLayer::create({color.r, color.g, color.b, 255}, rect.size);
        box->setPosition(rect.origin);
        return box;
    }

    Node* fill(Node* parent, const Color3& color) {
        Node* box = createBox({{-200, -200}, {400, 400}}, color);
        parent->addChild(box);
        return box;
    }
};

TEST_F(Clipping, NestedStencilsCutToWhatLiesInAllOfThem) {
    ClippingNode* outer = ClippingNode::create(createBox({{0, 0}, {30, 20}}));
    outer->setPosition({20, 10});
    outer->setScale(2);                                     // shows x 20 to 80, y 10 to 50
    scene->addChild(outer);
    fill(outer, kRed);

    ClippingNode* inner = ClippingNode::create(createBox({{0, 0}, {30, 5}}));
    inner->setPosition({15, 0});
    inner->setRotation(-90);                                // shows x 40 to 50 of that, from y 10 upwards
    outer->addChild(inner);
    fill(inner, kGreen);
    fill(scene, kWhite)->setZOrder(-1);
    step();

    EXPECT_EQ(at(30, 30), kRed);
    EXPECT_EQ(at(45, 30), kGreen);
    EXPECT_EQ(at(52, 30), kRed);
    EXPECT_EQ(at(45, 55), kWhite);                          // in the inner stencil, outside the outer one
    EXPECT_EQ(at(10, 30), kWhite);

    inner->setInverted(true);
    step();
    EXPECT_EQ(at(45, 30), kRed);
    EXPECT_EQ(at(52, 30), kGreen);
    EXPECT_EQ(at(45, 55), kWhite);
}

TEST_F(Clipping, WithoutAStencilShowsNothingOrInvertedAll) {
    ClippingNode* clip = ClippingNode::create();
    scene->addChild(clip);
    fill(clip, kGreen);
    step();
    EXPECT_EQ(at(60, 40), kBlack);
    clip->setInverted(true);
    step();
    EXPECT_EQ(at(60, 40), kGreen);
}

TEST_F(Clipping, AThresholdLeavesOutFaintTexels) {
    const auto half = [](int x, int) { return x < 10 ? Color4{0, 0, 0, 100} : Color4{0, 0, 0, 200}; };
    Sprite* picture = Sprite::create(Texture::create(paint(20, 20, half)));
    picture->setPosition({60, 40});
    ClippingNode* clip = ClippingNode::create(picture);
    scene->addChild(clip);
    fill(clip, kGreen);
    step();
    EXPECT_EQ(at(55, 40), kGreen);

    clip->setAlphaThreshold(0.5f);
    step();
    EXPECT_EQ(at(55, 40), kBlack);
    EXPECT_EQ(at(65, 40), kGreen);
    EXPECT_EQ(at(75, 40), kBlack);
}

TEST_F(Clipping, TheStencilEntersActsAndExitsWithTheNode) {
    RefPtr<ClippingNode> clip = ClippingNode::create();
    RefPtr<Node> stencil = createBox({{0, 0}, {10, 10}});
    clip->setStencil(stencil);
    scene->addChild(clip);
    EXPECT_TRUE(stencil->isRunning());
    clip->removeFromParent();
    EXPECT_FALSE(stencil->isRunning());

    scene->addChild(clip);
    clip->setStencil(nullptr);
    EXPECT_FALSE(stencil->isRunning());
}

}  // namespace
