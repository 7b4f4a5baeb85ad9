#include "ui/toolkit/LMScrollPageLayer.h"

#include "tests/ui/ScrollStage.h"

using namespace engine;
using namespace lumaro2d;

namespace {
using Direction = LMScrollPageLayer::Direction;

// Three pages of 600 in a window of 720; they rest at 60, -540 and -1140.
class ScrollPageLayer : public ScrollStage {
protected:
    static constexpr Vec2 kMiddle{360, 200};

    ScrollPageLayer() {
        pages = LMScrollPageLayer::create({720, 400}, {600, 400}, 3);
        content = Node::create();
        pages->addChild(content);
        scene->addChild(pages);
        wait(kFrame);
        pages->willScrollToPageCallback = [this](LMScrollPageLayer*, int page) { note("to " + std::to_string(page)); };
        pages->didScrollToPageCallback = [this](LMScrollPageLayer*, int page) { note("at " + std::to_string(page)); };
    }

    float getX() const { return content->toWorld({0, 0}).x; }

    void drag(float distance, float seconds) {
        swipe(kMiddle, kMiddle + Vec2(distance, 0), seconds);
        wait(1);
    }

    RefPtr<LMScrollPageLayer> pages;
    Node* content = nullptr;
};
}  // namespace

TEST_F(ScrollPageLayer, TheNearestPageMovesIntoPlace) {
    drag(-290, 2);
    EXPECT_EQ(getX(), 60);
    EXPECT_EQ(takeEvents(), (Events{"to 0", "at 0"}));
    drag(-320, 2);
    EXPECT_EQ(getX(), -540);
    EXPECT_EQ(pages->getCurrentPage(), 1);
    EXPECT_EQ(takeEvents(), (Events{"to 1", "at 1"}));
    drag(0, 0);                                     // a tap scrolls to the current page
    EXPECT_EQ(takeEvents(), (Events{"to 1", "at 1"}));
}

TEST_F(ScrollPageLayer, AFlickTurnsOnePage) {
    drag(-100, 0.1f);
    EXPECT_EQ(getX(), -540);
    drag(-100, 0.1f);
    EXPECT_EQ(getX(), -1140);
    drag(-100, 0.1f);
    EXPECT_EQ(getX(), -1140);
    drag(100, 0.1f);
    EXPECT_EQ(getX(), -540);
}

// In a long frame the whole of a quick tap arrives at once, with the small move of a finger that rolls.
TEST_F(ScrollPageLayer, ATapWithinALongFrameTurnsNoPage) {
    InputQueue::touch(Phase::Began, 0, kMiddle);
    InputQueue::touch(Phase::Moved, 0, kMiddle - Vec2(8, 0));
    InputQueue::touch(Phase::Ended, 0, kMiddle - Vec2(8, 0));
    Director::step(0.1f);
    wait(1);
    EXPECT_EQ(getX(), 60);
}

TEST_F(ScrollPageLayer, TheFirstAndLastPageFollowLessAndNoFurtherThanHalfAPage) {
    finger(Phase::Began, kMiddle);
    slide(kMiddle, kMiddle + Vec2(100, 0), 0.5f);
    EXPECT_NEAR(getX(), 110, 0.1f);
    slide(kMiddle + Vec2(100, 0), kMiddle + Vec2(2000, 0), 1);
    EXPECT_GT(getX(), 320);
    EXPECT_LE(getX(), 360);
    finger(Phase::Ended, kMiddle);
    wait(1);
    EXPECT_EQ(getX(), 60);

    pages->setBounceRate(-1);
    finger(Phase::Began, kMiddle);
    slide(kMiddle, kMiddle + Vec2(100, 0), 0.5f);
    EXPECT_EQ(getX(), 60);
}

TEST_F(ScrollPageLayer, GoesToPagesOnDemand) {
    int scrolls = 0;
    pages->didScrollCallback = [&scrolls](LMScrollPageLayer*) { ++scrolls; };
    pages->scrollToPage(5, true);
    wait(1);
    EXPECT_EQ(getX(), -1140);
    EXPECT_NEAR(scrolls, 43, 1);
    EXPECT_EQ(takeEvents(), (Events{"to 2", "at 2"}));

    pages->setNumberOfPage(1);
    EXPECT_EQ(pages->getCurrentPage(), 0);
    EXPECT_EQ(getX(), 60);
    pages->setNumberOfPage(3);
    pages->setBoundSize({800, 400});
    EXPECT_EQ(getX(), 100);

    pages->scrollToPage(2, true);                   // each call replaces the one before
    wait(0.2f);
    pages->scrollToPage(1, true);
    wait(1);
    EXPECT_EQ(getX(), -500);
    pages->scrollToPage(2, true);
    wait(0.2f);
    pages->setCurrentPage(0);
    wait(1);
    EXPECT_EQ(getX(), 100);
}

TEST_F(ScrollPageLayer, AColumnRunsUpwards) {
    pages->setPageSize({720, 300});
    pages->setDirection(Direction::Vertical);
    swipe(kMiddle, kMiddle + Vec2(50, -100), 0.1f);
    wait(1);
    EXPECT_EQ(content->toWorld({0, 0}), Vec2(0, -250));
}

TEST_F(ScrollPageLayer, TwoFingersMakeNoJump) {
    finger(Phase::Began, kMiddle);
    finger(Phase::Began, kMiddle - Vec2(300, 0), 1);
    finger(Phase::Moved, kMiddle - Vec2(10, 0));
    EXPECT_EQ(getX(), 50);
    finger(Phase::Moved, kMiddle - Vec2(310, 0), 1);
    EXPECT_EQ(getX(), 40);
    finger(Phase::Ended, kMiddle);
    finger(Phase::Ended, kMiddle, 1);
    wait(1);
    EXPECT_EQ(getX(), 60);
}

TEST_F(ScrollPageLayer, NoPageStaysHalfway) {
    finger(Phase::Began, kMiddle);
    slide(kMiddle, kMiddle - Vec2(200, 0), 0.5f);
    pages->disableTouch();
    wait(1);
    EXPECT_EQ(getX(), 60);

    pages->scrollToPage(1, true);
    wait(0.1f);
    pages->removeFromParent();
    scene->addChild(pages);
    EXPECT_EQ(getX(), -540);
}
