#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/toolkit/LMActionCommon.h"
#include "ui/toolkit/LMCallFuncO.h"
#include "ui/toolkit/LMMoveXY.h"

using namespace engine;
using namespace lumaro2d;

namespace {

class ToolkitActions : public ToolkitStage {
protected:
    ToolkitActions() { scene->addChild(node = Node::create()); }

    // Runs an action for some time, counted from its first step.
    void runFor(Action* action, float seconds) {
        node->run(action);
        Director::step(0);
        Director::step(seconds);
    }

    Node* node;
};

// Each action is looked at in two frames: just before its end and just after.
TEST_F(ToolkitActions, EndWhereTheyShouldInTheirTime) {
    const Vec2 place(300, 200);
    const struct {
        const char* name;
        RefPtr<TimedAction> action;
        float seconds;
        Vec2 position;
        float scale;
        int opacity;
    } kActions[] = {
        {"scaleUp", LMActionCommon::scaleUp(0.8f), 0.43f, place, 0.8f, 255},
        {"scaleDown", LMActionCommon::scaleDown(0.8f), 0.23f, place, 0.72f, 0},
        {"showSlotButton", LMActionCommon::showSlotButton(0.8f), 0.36f, place, 0.8f, 255},
        {"hideSlotButton", LMActionCommon::hideSlotButton(0.8f), 0.16f, place, 0.56f, 0},
        {"popUp", LMActionCommon::popUp(0.8f), 0.5f, place, 0.8f, 100},
        {"showTopButton", LMActionCommon::showTopButton({40, 50}), 0.63f, {40, 50}, 0.1f, 100},
        {"showLeftButton", LMActionCommon::showLeftButton({40, 50}), 0.63f, {40, 50}, 0.1f, 100},
        {"showRightButton", LMActionCommon::showRightButton({40, 50}), 0.63f, {40, 50}, 0.1f, 100},
        {"showBotButton", LMActionCommon::showBotButton({40, 50}), 0.63f, {40, 50}, 0.1f, 100},
        {"hideTopButton", LMActionCommon::hideTopButton(place, 0.8f), 0.3f, place + px(0, 200), 0.1f, 100},
        {"hideLeftButton", LMActionCommon::hideLeftButton(place, 0.8f), 0.3f, place + px(-280, 0), 0.1f, 100},
        {"hideRightButton", LMActionCommon::hideRightButton(place, 0.8f), 0.3f, place + px(280, 0), 0.1f, 100},
        {"hideBotButton", LMActionCommon::hideBotButton(place, 0.8f), 0.3f, place + px(0, -320), 0.1f, 100},
    };
    for (const auto& each : kActions) {
        node->setPosition(place);
        node->setScale(0.1f);
        node->setOpacity(100);
        runFor(each.action, each.seconds - 0.01f);
        EXPECT_FALSE(each.action->isDone()) << each.name;
        Director::step(0.01f);
        EXPECT_TRUE(each.action->isDone()) << each.name;
        EXPECT_LT(glm::distance(node->getPosition(), each.position), 0.01f) << each.name;
        EXPECT_NEAR(node->getScale(), each.scale, 1e-4f) << each.name;
        EXPECT_EQ(node->getOpacity(), each.opacity) << each.name;
    }
}

// Buttons swing into the window and back towards their edge before they rest.
TEST_F(ToolkitActions, SwingPastTheirPlace) {
    const struct { RefPtr<TimedAction> action; Vec2 inwards; } kActions[] = {
        {LMActionCommon::showTopButton({100, 100}), {0, -1}},
        {LMActionCommon::showLeftButton({100, 100}), {1, 0}},
        {LMActionCommon::showRightButton({100, 100}), {-1, 0}},
        {LMActionCommon::showBotButton({100, 100}), {0, 1}},
    };
    for (const auto& each : kActions) {
        node->setPosition(Vec2(100, 100) - each.inwards * 80.0f);
        runFor(each.action, 0.2f);
        EXPECT_LT(glm::distance(node->getPosition(), Vec2(100, 100) + each.inwards * px(15)), 0.01f);
        Director::step(0.2f);
        EXPECT_LT(glm::distance(node->getPosition(), Vec2(100, 100) - each.inwards * px(10)), 0.01f);
        Director::step(1);
    }
}

TEST_F(ToolkitActions, MoveAlongOneAxisAndAddUp) {
    node->setPosition({0, 7});
    node->run(LMMoveX::create(1, 100));
    node->run(MoveBy::create(1, {50, 0}));
    node->run(Ease::create(LMMoveY::create(1, 20)->clone(), Easing::sineIn));
    Director::step(0);
    Director::step(0.5f);
    EXPECT_FLOAT_EQ(node->getPosition().x, 75);
    Director::step(0.5f);
    EXPECT_LT(glm::distance(node->getPosition(), {150, 20}), 0.001f);
}

TEST_F(ToolkitActions, CallWithObjectsThatNobodyElseKeeps) {
    class Guest : public Ref {
    public:
        explicit Guest(bool* here) : here(here) { *here = true; }
        ~Guest() override { *here = false; }
    private:
        bool* here;
    };
    bool here = false;
    Guest* guest = finishCreate(new Guest(&here), true);
    const auto add = [this, guest](Ref* first, Ref* second, Ref* third) {
        note(first == guest && !second && third == node ? "called" : "called with others");
    };
    node->run(Sequence::create({Delay::create(1), LMCallFuncO3::create(add, guest, nullptr, node)->clone(),
                                LMCallFuncO::create(nullptr, guest)->clone()}));
    Director::step(0);
    Director::step(0.5f);
    EXPECT_TRUE(here);
    Director::step(0.5f);
    EXPECT_EQ(takeEvents(), (Events{"called"}));
    Director::step(0);
    EXPECT_FALSE(here);
}

}  // namespace
