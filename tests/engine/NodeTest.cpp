#include "engine/scene/Node.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Log.h"
#include "engine/render/Renderer.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

class NodeTest : public Stage {
protected:
    // Notes its name when it is drawn, and keeps the position and flags that it was drawn with.
    class Painter : public Node {
    public:
        Painter(NodeTest* test, const std::string& name) : test(test) { setName(name); }
        void draw(Renderer*, const Mat4& transform, uint32_t newFlags) override {
            test->note(getName());
            place = Vec2(transform[3]);
            flags = newFlags;
        }
        Vec2 place;
        uint32_t flags = 0;

    private:
        NodeTest* test;
    };

    Painter* paint(const std::string& name, Node* parent, int z = 0) {
        auto* painter = finishCreate(new Painter(this, name), true);
        parent->addChild(painter, z);
        return painter;
    }

    Events draw() {
        Renderer renderer;
        scene->visit(&renderer, Mat4(), 0);
        return takeEvents();
    }
};

void expectNear(const Vec2& actual, const Vec2& expected) {
    EXPECT_NEAR(actual.x, expected.x, 1e-3);
    EXPECT_NEAR(actual.y, expected.y, 1e-3);
}

TEST_F(NodeTest, PointsAreConvertedRightAfterAMoveUnderTurnedAndScaledParents) {
    Node* parent = Node::create();                  // in no scene yet
    parent->setPosition({100, 50});
    parent->setScale(2);
    parent->setRotation(90);                        // clockwise: what pointed right points down
    Node* child = Node::create();
    child->setContentSize({20, 10});
    child->setAnchor({0.5f, 0.5f});
    parent->addChild(child);

    child->setPosition({10, 0});
    expectNear(child->toWorld({10, 5}), {100, 30});
    expectNear(child->toWorld({0, 0}), {90, 50});
    expectNear(child->toLocal({90, 50}), {0, 0});

    child->setPosition({20, 0});
    expectNear(child->toWorld({10, 5}), {100, 10});
    child->setContentSize({40, 10});                // the anchor stays where it was
    expectNear(child->toWorld({20, 5}), {100, 10});
    child->setPositionedByAnchor(false);
    expectNear(child->toWorld({0, 0}), {100, 10});
    parent->setX(0);
    expectNear(child->toWorld({0, 0}), {0, 10});
    expectNear(child->toLocal({0, 10}), {0, 0});
}

TEST_F(NodeTest, AnAnchorIsThePivotAndBoundsFollowScaleAndRotation) {
    Node* node = Node::create();
    node->setContentSize({40, 20});
    node->setAnchor({1, 0});
    node->setPosition({100, 100});
    node->setRotation(90);
    node->setScaleX(2);
    expectNear(node->getBounds().origin, {100, 100});
    EXPECT_NEAR(node->getBounds().size.width, 20, 1e-3);
    EXPECT_NEAR(node->getBounds().size.height, 80, 1e-3);

    EXPECT_TRUE(node->containsWorldPoint({110, 170}));
    EXPECT_FALSE(node->containsWorldPoint({90, 170}));
    node->setScale(0);                              // dialogs open from scale 0, where no touch may hit them
    EXPECT_FALSE(node->containsWorldPoint({100, 100}));
}

TEST_F(NodeTest, OpacityAndColourCascadeToLaterChildrenAndKeepTheOwnValues) {
    Node* dialog = Node::create();
    Node* panel = Node::create();
    Node* icon = Node::create();
    dialog->setCascadesOpacity(true);
    dialog->setCascadesColor(true);
    dialog->setOpacity(128);
    dialog->setColor({255, 0, 128});
    dialog->addChild(panel);
    icon->setOpacity(100);
    panel->addChild(icon);
    EXPECT_EQ(panel->getDisplayedOpacity(), 128);
    EXPECT_EQ(panel->getDisplayedColor(), (Color3{255, 0, 128}));
    EXPECT_EQ(icon->getDisplayedOpacity(), 100);    // the panel doesn't cascade

    panel->setCascadesOpacity(true);
    EXPECT_EQ(icon->getDisplayedOpacity(), 100 * 128 / 255);
    dialog->setOpacity(0);
    EXPECT_EQ(icon->getDisplayedOpacity(), 0);
    EXPECT_EQ(icon->getOpacity(), 100);
    panel->removeFromParent();
    EXPECT_EQ(icon->getDisplayedOpacity(), 100);
}

TEST_F(NodeTest, ChildrenAreDrawnByZThenByArrivalWithThePictureBetween) {
    Node* board = paint("board", scene);
    paint("top", board, 2);
    Node* first = paint("first", board);
    paint("second", board);
    Node* shadow = paint("shadow", board, -1);
    paint("glow", board, -2);
    EXPECT_EQ(draw(), (Events{"glow", "shadow", "board", "first", "second", "top"}));

    for (Node* child : board->getChildren()) child->setZOrder(child == first ? 3 : child->getZOrder());
    EXPECT_EQ(draw(), (Events{"glow", "shadow", "board", "second", "top", "first"}));
    first->setZOrder(0);
    shadow->setVisible(false);
    EXPECT_EQ(draw(), (Events{"glow", "board", "first", "second", "top"}));
}

TEST_F(NodeTest, WhatMovedWhileANodeWasNotDrawnIsCaughtUp) {
    Node* page = Node::create();
    scene->addChild(page);
    Painter* piece = paint("piece", page);
    piece->setPosition({5, 5});
    draw();
    expectNear(piece->place, {5, 5});
    draw();
    EXPECT_EQ(piece->flags, 0u);

    for (Node* hidden : {page, static_cast<Node*>(piece)}) {
        hidden->setVisible(false);
        page->setX(page->getPosition().x + 100);
        draw();
        hidden->setVisible(true);
        draw();
        expectNear(piece->place, page->getPosition() + Vec2(5, 5));
        EXPECT_EQ(piece->flags & Node::kTransformChanged, Node::kTransformChanged);
    }

    piece->setX(7);
    piece->toWorld({});                             // reading the position doesn't clear the flag
    draw();
    expectNear(piece->place, {207, 5});
    EXPECT_EQ(piece->flags, Node::kTransformChanged);
    piece->setContentSize({9, 9});
    draw();
    EXPECT_TRUE(piece->flags & Node::kContentSizeChanged);
}

TEST_F(NodeTest, ImpossibleChildrenAreRefusedWithOneLine) {
    Node* parent = Node::create();
    Node* child = Node::create();
    parent->addChild(child);
    Log::setSink([this](const std::string& line) { note(line); });
    for (Node* wrong : {static_cast<Node*>(nullptr), child, parent}) {
        child->addChild(wrong);
        EXPECT_EQ(takeEvents().size(), 1u);
    }
    Log::setSink({});
    EXPECT_EQ(child->getChildrenCount(), 0);
    EXPECT_EQ(child->getParent(), parent);
}

// Like a scroll layer: children that are added to it become children of its container.
class Scroller : public Node {
public:
    Scroller() {
        container = Node::create();
        Node::addChild(container, 0, -1);
    }
    using Node::addChild;
    void addChild(Node* child, int z, int tag) override { container->addChild(child, z, tag); }
    void removeChild(Node* child, bool cleanup) override { container->removeChild(child, cleanup); }
    void removeAllChildrenWithCleanup(bool cleanup) override { container->removeAllChildrenWithCleanup(cleanup); }
    const Vector<Node*>& getChildren() const override { return container->getChildren(); }

    Node* container;
};

TEST_F(NodeTest, RedirectedChildrenAreDrawnEnteredAndRemovedLikeAnyOther) {
    auto* scroller = finishCreate(new Scroller, true);
    Node* early = paint("early", scroller);
    scene->addChild(scroller);
    scroller->container->setPosition({0, 30});
    paint("late", scroller, -1);
    early->setTag(4);

    EXPECT_EQ(draw(), (Events{"late", "early"}));
    expectNear(early->toWorld({}), {0, 30});
    EXPECT_TRUE(early->isRunning());
    EXPECT_EQ(scroller->getChildByTag(4), early);
    EXPECT_EQ(scroller->getChildrenCount(), 2);

    early->removeFromParent();
    EXPECT_FALSE(early->isRunning());
    EXPECT_EQ(scroller->getChildrenCount(), 1);
    scroller->removeAllChildren();
    EXPECT_EQ(draw(), Events{});
    EXPECT_TRUE(scroller->container->isRunning());

    scroller->removeFromParent();
    EXPECT_FALSE(scroller->container->isRunning());
}

TEST_F(NodeTest, HooksMayChangeTheTreeThatCallsThem) {
    class Restless : public Node {
    public:
        void onEnter() override {
            Node::onEnter();
            getParent()->addChild(Node::create(), 0, 7);
            removeFromParent();
        }
        void onExit() override {
            Node::onExit();
            removeFromParent();
            if (getParent()) getParent()->removeAllChildren();
        }
    };
    Node* parent = Node::create();
    for (int i = 0; i < 3; ++i) parent->addChild(finishCreate(new Restless, true));
    scene->addChild(parent);
    AutoreleasePool::drain();
    EXPECT_EQ(parent->getChildrenCount(), 0);
}

TEST_F(NodeTest, InitialisedAgainItKeepsWhatItHas) {
    Node* child = Node::create();
    scene->addChild(child);
    EXPECT_TRUE(scene->init());
    EXPECT_TRUE(child->isRunning());
    EXPECT_EQ(scene->getChildrenCount(), 1);
}

}  // namespace
