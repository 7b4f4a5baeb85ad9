#include "ui/toolkit/LMScrollLayer.h"

#include "tests/ui/ScrollStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {
using Direction = LMScrollLayer::Direction;
using Bounce = LMScrollLayer::Bounce;

// A window of 200 x 300 onto content of 200 x 1000.
class ScrollLayer : public ScrollStage {
protected:
    static constexpr Vec2 kMiddle{200, 250};
    static constexpr float kTop = -700;             // the offset that shows the content's top

    ScrollLayer() {
        list = LMScrollLayer::create({200, 300}, {200, 1000});
        list->setPosition({100, 100});
        list->setDirection(Direction::Vertical);
        list->setContentOffset({0, -350}, false);
        list->didScrollCallback = [this](LMScrollLayer*) { ++scrolls; };
        scene->addChild(list);
        wait(kFrame);
        scrolls = 0;
    }

    float getY() const { return list->getContentOffset().y; }

    RefPtr<LMScrollLayer> list;
    int scrolls = 0;
};
}  // namespace

TEST_F(ScrollLayer, FollowsTheFingerAlongItsDirection) {
    list->willBeginDraggingCallback = [this](LMScrollLayer*) { note("begin"); };
    list->didEndDraggingCallback = [this](LMScrollLayer*, bool slides) { note(slides ? "thrown" : "put down"); };
    finger(Phase::Began, kMiddle);
    finger(Phase::Ended, kMiddle);
    EXPECT_EQ(takeEvents(), Events());

    finger(Phase::Began, kMiddle);
    slide(kMiddle, kMiddle + Vec2(50, 100), 0.3f);
    EXPECT_NEAR(getY(), -250, 0.01f);
    EXPECT_EQ(list->getContentOffset().x, 0);
    EXPECT_EQ(scrolls, 18);
    wait(0.5f);                                     // a finger that has rested doesn't throw the content
    finger(Phase::Ended, kMiddle + Vec2(50, 100));
    wait(0.5f);
    EXPECT_NEAR(getY(), -250, 0.01f);
    EXPECT_EQ(takeEvents(), (Events{"begin", "put down"}));

    finger(Phase::Began, {50, 250});                // beside the window
    slide({50, 250}, {50, 350}, 0.3f);
    EXPECT_NEAR(getY(), -250, 0.01f);
}

TEST_F(ScrollLayer, SlidesOnAfterAThrow) {
    list->setScrollSize({200, 100000});
    list->setContentOffset({0, -50000}, false);
    swipe(kMiddle, kMiddle + Vec2(0, 50), 0.05f);   // 50 points in 4 frames, with the release: 750 a second
    const float released = getY();
    scrolls = 0;
    wait(5);
    EXPECT_NEAR(getY() - released, 750 * kFrame / (1 - 0.95f) - 750 * kFrame, 2);
    EXPECT_NEAR(scrolls, 130, 2);

    swipe(kMiddle, kMiddle + Vec2(0, 500), 0);      // faster than the speed limit
    const float thrown = getY();
    wait(kFrame);
    EXPECT_NEAR(getY() - thrown, 8000 * 0.95f * kFrame, 0.1f);
}

// In a long frame the whole of a quick tap arrives at once, with the small move of a finger that rolls.
TEST_F(ScrollLayer, ATapWithinOneFrameThrowsNothingFar) {
    InputQueue::touch(Phase::Began, 0, kMiddle);
    InputQueue::touch(Phase::Moved, 0, kMiddle + Vec2(0, 2));
    finger(Phase::Ended, kMiddle + Vec2(0, 2));
    wait(3);
    EXPECT_NEAR(getY(), -350, 50);
}

TEST_F(ScrollLayer, AnEdgeHoldsTheContentBackAndReturnsIt) {
    const struct {
        Bounce bounce;
        float maxDistance;
        float nearly, far;                          // beyond the edge after the finger moved 30 and 3000 points
    } cases[] = {
        {Bounce::None, -1, 0, 0},
        {Bounce::Wide, -1, 9, 150},
        {Bounce::Narrow, -1, 7.5f, 75},
        {Bounce::Wide, 15, 1.5f, 15},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(testing::Message() << int(each.bounce) << " " << each.maxDistance);
        list->setBounce(each.bounce);
        list->setMaxBounceDistanceY(each.maxDistance);
        for (const float direction : {1.0f, -1.0f}) {
            const float edge = direction > 0 ? 0 : kTop;
            const auto beyond = [&] { return (getY() - edge) * direction; };
            list->setContentOffset({0, edge}, false);
            finger(Phase::Began, kMiddle);
            finger(Phase::Moved, kMiddle + Vec2(0, 30 * direction));
            EXPECT_NEAR(beyond(), each.nearly, 0.01f);
            slide(kMiddle + Vec2(0, 30 * direction), kMiddle + Vec2(0, 3000 * direction), 3);
            EXPECT_NEAR(beyond(), each.far, each.far * 0.06f);
            finger(Phase::Ended, kMiddle + Vec2(0, 3000 * direction));
            wait(1.2f);
            EXPECT_NEAR(beyond(), 0, 0.001f);
        }
    }
}

TEST_F(ScrollLayer, AThrowBeyondAnEdgeStaysInItsBandAndReturns) {
    swipe(kMiddle, kMiddle + Vec2(0, 200), 0.03f);
    float farthest = 0;
    for (int i = 0; i < 120; ++i) {
        wait(kFrame);
        farthest = std::max(farthest, getY());
    }
    EXPECT_GT(farthest, 20);
    EXPECT_LE(farthest, 90);
    EXPECT_NEAR(getY(), 0, 0.001f);

    const int before = scrolls;
    wait(0.5f);
    EXPECT_EQ(scrolls, before);                     // nothing moves any more
}

TEST_F(ScrollLayer, SmallContentStaysAtItsLowerLeftCorner) {
    list->setDirection(Direction::Both);
    list->setScrollSize({100, 100});
    EXPECT_EQ(list->getContentOffset(), Vec2(0, 0));
    swipe(kMiddle, kMiddle + Vec2(50, 50), 0.1f);
    wait(0.1f);
    EXPECT_EQ(list->getContentOffset(), Vec2(0, 0));
    for (const Vec2& offset : {Vec2(-30, -30), Vec2(30, 30)}) {
        list->setContentOffset(offset, false);
        finger(Phase::Began, kMiddle);
        slide(kMiddle, kMiddle + Vec2(2, 2), 0.1f);
        finger(Phase::Ended, kMiddle);
        wait(1);
        EXPECT_NEAR(glm::length(list->getContentOffset()), 0, 0.001f);
    }
}

TEST_F(ScrollLayer, GoesWhereItIsTold) {
    list->setContentOffset({0, -150}, true);        // 200 points: half a second
    wait(0.3f);
    EXPECT_GT(getY(), -200);                        // quick at first
    EXPECT_LT(getY(), -150);
    EXPECT_GE(scrolls, 17);
    wait(0.3f);
    EXPECT_NEAR(getY(), -150, 0.01f);

    for (const bool animated : {false, true}) {
        list->setContentOffset({0, 100}, animated);
        wait(1.6f);
        EXPECT_NEAR(getY(), 0, 0.001f);
    }

    swipe(kMiddle, kMiddle - Vec2(0, 100), 0.1f);   // setting the offset ends a throw or a return
    list->setContentOffset({0, -400}, false);
    wait(1);
    EXPECT_EQ(getY(), -400);
    list->setContentOffset({0, 100}, false);
    wait(0.1f);
    list->setContentOffset({0, -400}, false);
    wait(1);
    EXPECT_EQ(getY(), -400);
}

TEST_F(ScrollLayer, ShrinkingContentNeverLeavesItBeyondAnEdge) {
    list->setContentOffset({0, kTop}, false);
    list->setScrollSize({200, 600});
    EXPECT_EQ(getY(), -300);
    list->setContentSize({200, 500});
    EXPECT_EQ(getY(), -100);

    list->setContentOffset({0, -200}, false);       // the content returns from beyond the edge
    wait(0.1f);
    list->setScrollSize({200, 550});
    wait(1);
    EXPECT_NEAR(getY(), -50, 0.001f);
}

TEST_F(ScrollLayer, OtherFingersDoNotFreezeIt) {
    finger(Phase::Began, kMiddle);
    finger(Phase::Began, {20, 20}, 1);              // beside the window
    slide(kMiddle, kMiddle + Vec2(0, 50), 0.2f);
    EXPECT_NEAR(getY(), -300, 0.01f);
    finger(Phase::Ended, kMiddle + Vec2(0, 50));
    finger(Phase::Ended, {20, 20}, 1);

    // A second finger taps while the first one drags content that was returning from beyond the edge.
    list->setContentOffset({0, 80}, false);
    wait(0.1f);
    finger(Phase::Began, kMiddle);
    slide(kMiddle, kMiddle + Vec2(0, 200), 0.1f);
    finger(Phase::Began, kMiddle, 1);
    finger(Phase::Ended, kMiddle, 1);
    finger(Phase::Ended, kMiddle + Vec2(0, 200));
    wait(1);
    EXPECT_NEAR(getY(), 0, 0.001f);
}

TEST_F(ScrollLayer, ComesBackInOrderAfterARemoval) {
    swipe(kMiddle, kMiddle + Vec2(0, 200), 0.03f);
    wait(0.1f);
    EXPECT_GT(getY(), 0);
    list->removeFromParent();
    wait(0.1f);
    scene->addChild(list);
    EXPECT_EQ(getY(), 0);

    finger(Phase::Began, kMiddle);                  // the list is removed under a finger
    slide(kMiddle, kMiddle + Vec2(0, 200), 0.1f);
    list->removeFromParent();
    finger(Phase::Ended, kMiddle);
    scene->addChild(list);
    EXPECT_EQ(getY(), 0);
    swipe(kMiddle, kMiddle - Vec2(0, 50), 0.1f);
    wait(0.5f);
    EXPECT_LT(getY(), -100);

    list->setContentOffset({0, 0}, false);
    finger(Phase::Began, kMiddle);
    slide(kMiddle, kMiddle + Vec2(0, 200), 0.1f);
    list->disableTouch();
    wait(1);
    EXPECT_NEAR(getY(), 0, 0.001f);
}

TEST_F(ScrollLayer, ChildrenMoveWithTheContentAndWhatIsBoundStands) {
    Node* row = Node::create();
    Node* frame = Node::create();
    list->addChild(row, 0, 7);
    list->addChildToBound(frame, 1, "frame");
    EXPECT_EQ(list->getChildrenCount(), 1);
    EXPECT_EQ(list->getChildByTag(7), row);
    EXPECT_FALSE(list->getChildByName("frame"));
    EXPECT_EQ(row->toWorld({0, 0}), Vec2(100, -250));
    EXPECT_EQ(frame->toWorld({0, 0}), Vec2(100, 100));

    list->removeAllChildren();
    EXPECT_FALSE(row->getParent());
    EXPECT_TRUE(frame->getParent());
    list->removeChildFromBound(frame);
    EXPECT_FALSE(frame->getParent());
}
