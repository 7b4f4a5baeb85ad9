#include "engine/actions/Actions.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/widgets/ArcByAction.h"
#include "ui/widgets/AutoCenterNode.h"
#include "ui/widgets/BezierUtil.h"
#include "ui/widgets/CommonUtil.h"
#include "ui/widgets/DeviceUtil.h"
#include "ui/widgets/FollowNode.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

namespace {
using Utilities = ToolkitStage;

Node* createBox(float width, float height) {
    Node* node = Node::create();
    node->setContentSize({width, height});
    return node;
}

void expectNear(const Vec2& actual, const Vec2& expected) {
    EXPECT_NEAR(actual.x, expected.x, 0.01f);
    EXPECT_NEAR(actual.y, expected.y, 0.01f);
}
}  // namespace

TEST_F(Utilities, NarrowWindowsShrinkTheirScreens) {
    const struct { Size frame; float mainButton, store, ads, scenario, room, game; } cases[] = {
        {{1920, 1080}, 1, 1, 1, 1, 1, 1},                       // 853 points wide
        {{1600, 1080}, 1, 0.9f, 0.85f, 0.83f, 0.833f, 0.88f},   // 711
        {{1440, 1080}, 0.8f, 0.82f, 0.76f, 0.72f, 0.75f, 0.8f}, // 640
    };
    for (const auto& [frame, mainButton, store, ads, scenario, room, game] : cases) {
        useScreen(frame);
        EXPECT_FLOAT_EQ(DeviceUtil::getMainButtonScaleForPad(), mainButton) << frame.width;
        EXPECT_FLOAT_EQ(DeviceUtil::getJewelStoreScaleForPad(), store) << frame.width;
        EXPECT_FLOAT_EQ(DeviceUtil::getPersonalAdsScale(), ads) << frame.width;
        EXPECT_NEAR(DeviceUtil::getScenarioScale(), scenario, 0.005f) << frame.width;
        EXPECT_NEAR(DeviceUtil::getBuildRoomLayerScale(), room, 0.001f) << frame.width;
        EXPECT_FLOAT_EQ(DeviceUtil::getGameLayerScale(), game) << frame.width;
    }
}

TEST_F(Utilities, AMissingPictureIsAnEmptySprite) {
    for (const char* name : {"", "none.png"}) {
        ASSERT_TRUE(SpriteUtil::create(name));
        EXPECT_EQ(SpriteUtil::createWithSpriteFrameName(name)->getContentSize(), Size());
    }
}

TEST_F(Utilities, ARowIsAsLargeAsItsNodes) {
    Node* nodes[] = {createBox(10, 4), createBox(20, 8), createBox(30, 6)};
    AutoCenterNode* row = AutoCenterNode::create({nodes[0], nodes[1], nodes[2]}, {5, 5});
    EXPECT_EQ(row->getContentSize(), (Size{70, 8}));
    EXPECT_EQ(nodes[0]->getPosition(), Vec2(5, 4));
    EXPECT_EQ(nodes[1]->getPosition(), Vec2(25, 4));
    EXPECT_EQ(nodes[2]->getPosition(), Vec2(55, 4));
    EXPECT_FALSE(AutoCenterNode::create({createBox(1, 1)}, {5}));
    EXPECT_FALSE(AutoCenterNode::create({}, {}));
}

TEST_F(Utilities, VisibleChildrenAreStackedByTheirScaledSizes) {
    Node* parent = Node::create();
    Node* boxes[] = {createBox(10, 20), createBox(99, 99), createBox(30, 40)};
    for (Node* box : boxes) parent->addChild(box);
    boxes[0]->setScale(2);
    boxes[1]->setVisible(false);
    NodeUtil::alignChildrenVertically(parent, 5, {0.5f, 0.5f});
    EXPECT_EQ(parent->getContentSize(), (Size{30, 85}));
    EXPECT_EQ(boxes[2]->getPosition(), Vec2(15, 65));
    NodeUtil::alignChildrenHorizontally(parent, 5, {0.5f, 0.5f});
    EXPECT_EQ(parent->getContentSize(), (Size{55, 40}));
    EXPECT_EQ(boxes[2]->getPosition(), Vec2(40, 20));
    EXPECT_EQ(boxes[0]->getPosition(), Vec2(5, 10));
}

TEST_F(Utilities, APausedTreeStandsStill) {
    Node* child = Node::create();
    scene->addChild(child);
    child->run(MoveTo::create(1, {100, 0}));
    scene->schedule("tick", 0, [this](float) { note("tick"); });
    NodeUtil::pauseAllNodes(scene);
    Director::step(0.1f);
    Director::step(0.5f);
    EXPECT_EQ(child->getPosition(), Vec2(0, 0));
    EXPECT_EQ(takeEvents(), Events());
    NodeUtil::resumeAllNodes(scene);
    Director::step(0.1f);
    Director::step(0.5f);
    EXPECT_GT(child->getPosition().x, 0);
    EXPECT_NE(takeEvents(), Events());
}

TEST_F(Utilities, ANodeFollowsAnotherAcrossScaledParentsUntilThatLeaves) {
    Node* scaled = Node::create();
    scaled->setScale(2);
    scene->addChild(scaled);
    Node* followed = createBox(10, 10);
    followed->setAnchor({0.5f, 0.5f});
    scaled->addChild(followed);
    Node* trail = Node::create();
    Node* holder = Node::create();
    holder->setPosition({7, 0});
    scene->addChild(holder);
    holder->addChild(trail);

    Action* follow = trail->run(FollowNode::create(followed, {1, 1}));
    followed->setPosition({50, 20});
    Director::step(0.1f);
    EXPECT_EQ(trail->getPosition(), Vec2(94, 41));
    const RefPtr<Action> kept(follow);
    followed->removeFromParent();
    Director::step(0.1f);
    EXPECT_FALSE(kept->getTarget());
    EXPECT_FALSE(FollowNode::create(nullptr));
}

TEST_F(Utilities, AnArcPassesAboveItsCentreClockwise) {
    Node* node = Node::create();
    scene->addChild(node);
    node->run(ArcByAction::create(1, {100, 0}, 3.14159265f));
    Director::step(0);
    Director::step(0.5f);
    expectNear(node->getPosition(), {100, 100});
    Director::step(0.5f);
    expectNear(node->getPosition(), {200, 0});
}

TEST(PlainUtilities, NumbersAndCurves) {
    const std::pair<int, const char*> numbers[] = {
        {0, "0"}, {999, "999"}, {1005, "1 005"}, {1234567, "1 234 567"}, {1000000, "1 000 000"}, {-5000, "-5000"},
    };
    for (const auto& [number, text] : numbers) EXPECT_EQ(CommonUtil::getCoinNumString(number), text);

    EXPECT_NEAR(BezierUtil::getBezierLength({0, 0}, {1, 0}, {2, 0}, {3, 0}), 3, 0.001f);
    const float k = 0.5522848f;                         // places the control points of a quarter circle
    EXPECT_NEAR(BezierUtil::getBezierLength({1, 0}, {1, k}, {k, 1}, {0, 1}), 1.5708f, 0.001f);
}
