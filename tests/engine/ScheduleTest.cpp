#include "engine/scene/Scheduler.h"

#include <map>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

class Schedules : public Stage {
protected:
    std::function<void(float)> noting(const std::string& event) {
        return [this, event](float) { note(event); };
    }
};

struct Rhythm {
    float interval;
    int times;
    std::vector<float> frames;
    std::map<int, float> calls;                     // by frame, the seconds since the last call
};

TEST_F(Schedules, CallsComeByTheTimeThatHasPassed) {
    const Rhythm rhythms[] = {
        {0, 0, {0.1f, 0.2f, 0.1f}, {{0, 0.1f}, {1, 0.2f}, {2, 0.1f}}},
        {0.3f, 0, {0.1f, 0.1f, 0.1f, 0.1f, 0.1f, 0.1f}, {{2, 0.3f}, {5, 0.3f}}},        // rounding delays no call
        {0.25f, 0, {0.2f, 0.2f, 0.2f, 0.2f}, {{1, 0.4f}, {2, 0.2f}, {3, 0.2f}}},        // left-over time isn't lost
        {0.1f, 0, {0.3f, 0.01f, 0.01f, 0.01f}, {{0, 0.3f}, {1, 0.01f}, {2, 0.01f}}},    // at most one call a frame
        {0.2f, 1, {0.1f, 0.1f, 0.1f, 0.1f}, {{1, 0.2f}}},
        {0, 2, {0.1f, 0.1f, 0.1f}, {{0, 0.1f}, {1, 0.1f}}},
    };
    for (const Rhythm& rhythm : rhythms) {
        std::map<int, float> calls;
        int frame = 0;
        scene->schedule("key", rhythm.interval, [&](float passed) { calls[frame] = passed; }, rhythm.times);
        for (; frame < static_cast<int>(rhythm.frames.size()); ++frame) Director::step(rhythm.frames[frame]);
        ASSERT_EQ(calls.size(), rhythm.calls.size()) << rhythm.interval;
        for (const auto& [expectedFrame, passed] : rhythm.calls) EXPECT_NEAR(calls[expectedFrame], passed, 1e-5);
        EXPECT_EQ(scene->isScheduled("key"), rhythm.times == 0);
        scene->unschedule("key");
    }
}

TEST_F(Schedules, UpdatesComeFirstThenFunctionsInTheOrderInWhichTheyWereMade) {
    class Updated : public Node {
    public:
        explicit Updated(Schedules* test) : test(test) { setUpdateEnabled(true); }
        void update(float) override { test->note("update"); }

    private:
        Schedules* test;
    };
    Ref service;
    Scheduler::schedule(&service, "key", 0, noting("service"));
    scene->schedule("b", 0, noting("b"));
    scene->schedule("a", 0, noting("a"));
    auto* updated = finishCreate(new Updated(this), true);
    updated->setUpdateEnabled(true);                // a second call changes nothing
    scene->addChild(updated);
    scene->schedule("b", 0, noting("b again"));     // replaces the function and keeps its place in the order
    Director::step(0.1f);
    EXPECT_EQ(takeEvents(), (Events{"update", "service", "b again", "a"}));

    updated->setUpdateEnabled(false);
    scene->unschedule("b");
    Scheduler::unschedule(&service, "key");
    Director::step(0.1f);
    EXPECT_EQ(takeEvents(), Events{"a"});
}

TEST_F(Schedules, FunctionsMayAddAndTakeAwayOthersAndEndTheirNode) {
    Node* node = Node::create();
    scene->addChild(node);
    node->schedule("first", 0, [&, node](float) {
        note("first");
        scene->unschedule("third");
        scene->schedule("new", 0, noting("new"));
        node->removeFromParent();
        EXPECT_FALSE(node->isScheduled("first"));
    });
    node->schedule("second", 0, noting("second"));
    scene->schedule("third", 0, noting("third"));
    scene->schedule("fourth", 0, noting("fourth"));
    Director::step(0.1f);
    EXPECT_EQ(takeEvents(), (Events{"first", "fourth"}));
    Director::step(0.1f);
    EXPECT_EQ(takeEvents(), (Events{"fourth", "new"}));
}

TEST_F(Schedules, WhatAFunctionHoldsIsFreedWhenItIsTakenAway) {
    Ref held;
    scene->schedule("key", 0, [kept = RefPtr<Ref>(&held)](float) {});
    EXPECT_GT(held.getUseCount(), 1);
    scene->unschedule("key");
    EXPECT_EQ(held.getUseCount(), 1);
}

TEST_F(Schedules, AFrameMovesTheFrozenClockBeforeAnythingElse) {
    Clock::freeze(1000);
    double inputTime = 0;
    InputQueue::call([&] { inputTime = Clock::now(); });
    Director::step(0.5f);
    Clock::unfreeze();
    EXPECT_DOUBLE_EQ(inputTime, 1000.5);
}

}  // namespace
