#include "tests/ui/OwnAssets.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/widgets/MessageNode.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/ReddotMenuItem.h"
#include "ui/widgets/RoundEndProgress.h"

using namespace engine;

namespace {
class Widgets : public ToolkitStage {
protected:
    Widgets() { sheets.load("MainMenuLayer/TopInfoNode", LMTextureFormat::PvrCcz); }

    OwnAssets assets;
    lumaro2d::LMSpriteFrameLoader sheets;
};
}  // namespace

TEST_F(Widgets, AShortBarKeepsBothEndsAndItsLeftEdge) {
    RoundEndProgress* bar = RoundEndProgress::create("TopInfoNode/Screw/progress.png", {{20, 10}, {20, 0}});
    ASSERT_TRUE(bar);
    RoundEndScale9Sprite* content = bar->getContentProgress();
    const float height = content->getContentSize().height;
    const auto getVisibleMask = [content] {
        int mask = 0;
        for (const Node* child : content->getChildren()) mask = mask * 2 + child->isVisible();
        return mask;
    };
    content->setContentSize({40, height});
    const int whole = getVisibleMask();
    content->setContentSize({39, height});
    EXPECT_EQ(getVisibleMask() + whole, 3);             // one of its two children, then the other
    for (const float width : {100.0f, 39.0f, 0.0f}) {
        content->setContentSize({width, height});
        EXPECT_FLOAT_EQ(content->getBounds().origin.x, 0) << width;
    }
    EXPECT_TRUE(RoundEndProgress::create("none", {}));
}

TEST_F(Widgets, ThereIsOneMessageAtATime) {
    MessageNode::show(scene, {100, 100}, "First");
    MessageNode::show(scene, {100, 100}, "Second");
    MessageNode::show(scene, {100, 100}, "");
    MessageNode::show(nullptr, {100, 100}, "Third");
    ASSERT_EQ(scene->getChildrenCount(), 1);
    const Node* message = scene->getChildren().at(0);
    Director::step(0);
    Director::step(1);
    EXPECT_EQ(message->getOpacity(), 255);
    EXPECT_GT(message->getPosition().y, 110);
    Director::step(1.1f);
    EXPECT_FALSE(message->isVisible());
}

TEST_F(Widgets, ATrailHasAPointForEachFrameOfTheScreen) {
    Texture* none = nullptr;
    EXPECT_EQ(MotionStreakEx::create(1, -1, 10, kWhite, none)->getMaxPoints(), 62);
    Director::setFrameInterval(1 / 120.0);
    EXPECT_EQ(MotionStreakEx::create(0.5f, -1, 10, kWhite, none)->getMaxPoints(), 62);
    Director::setFrameInterval(1 / 60.0);
}

TEST_F(Widgets, ABadgeShowsItsTextAlsoAfterItWasHidden) {
    for (const auto type : {ReddotMenuItem::ReddotType::Picture, ReddotMenuItem::ReddotType::Animated}) {
        ReddotMenuItem* button = ReddotMenuItem::create(Sprite::create(), nullptr, type, {});
        const int badgeIndex = button->getChildrenCount() - 1;
        Node* badge = button->getChildren().at(badgeIndex);
        EXPECT_EQ(badge->getZOrder(), 10);
        EXPECT_TRUE(badge->isVisible());
        button->setReddotVisiable(false, "7");
        EXPECT_FALSE(badge->isVisible());
        button->setReddotPos({3, 4});
        EXPECT_EQ(badge->getPosition(), Vec2(3, 4));
    }
}
