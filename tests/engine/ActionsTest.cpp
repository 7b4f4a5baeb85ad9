#include <cmath>

#include <gtest/gtest.h>

#include "engine/actions/Actions.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "engine/scene/Node.h"
#include "engine/scene/Scene.h"

using namespace engine;

namespace {

constexpr float kFrame = 1.0f / 60;

// A node in a running scene.
class Actions : public testing::Test {
protected:
    Actions() {
        Window::choose(Window::Mode::NoGraphics, {1280, 720});
        Window::create("test");
        Scene* scene = Scene::create();
        Director::setScene(scene);
        Director::step(0);
        scene->addChild(node = Node::create());
    }

    // Starts an action and runs its first step, which takes no time.
    void start(Action* action) {
        node->run(action);
        Director::step(0);
    }

    RefPtr<Node> node;
};

// An action that notes when it is started and stopped, and how far it got.
class Witness : public TimedAction {
public:
    static Witness* create(float seconds, std::vector<std::string>* events) {
        auto* action = new Witness();
        action->events = events;
        return finishCreate(action, action->initWithDuration(seconds));
    }
    Witness* clone() const override { return create(getDuration(), events); }
    void startWithTarget(Node* target) override {
        TimedAction::startWithTarget(target);
        events->push_back("start");
    }
    void update(float t) override { progress = t; }
    void onStop() override {
        events->push_back(getTarget() ? "stop at " + std::to_string(progress).substr(0, 3) : "late");
    }

private:
    std::vector<std::string>* events = nullptr;
    float progress = -1;
};

TEST_F(Actions, TheSameTimeInOtherPartsEndsInTheSameFrame) {
    std::vector<int> ends;
    int frame = 0;
    const auto note = [&] { ends.push_back(frame); };
    const auto wait = [](float seconds) { return Delay::create(seconds); };

    node->run(Sequence::create({wait(0.6f), Call::create(note)}));
    node->run(Sequence::create({wait(0.1f), wait(0.2f), wait(0), wait(0.3f), Call::create(note)}));
    node->run(Sequence::create({Sequence::create({wait(0.15f), wait(0.15f)}), wait(0.3f), Call::create(note)}));
    node->run(Sequence::create({Together::create({wait(0.35f), wait(0.1f)}), wait(0.25f), Call::create(note),
                                wait(1)}));
    node->run(Sequence::create({wait(0.59f), wait(0.01f), Call::create(note)}));
    for (; frame < 60; ++frame) Director::step(kFrame);

    EXPECT_EQ(ends, std::vector<int>(5, 36));       // the first step, then 36 frames of 1/60 s
}

TEST_F(Actions, ForeverNeverDrifts) {
    int rounds = 0;
    const auto count = [&] { ++rounds; };
    start(Forever::create(Sequence::create({Delay::create(0.07f), Delay::create(0.03f), Call::create(count)})));
    for (int frame = 0; frame < 60 * 60; ++frame) Director::step(kFrame);
    EXPECT_EQ(rounds, 600);

    // One long frame holds several rounds.
    Director::step(0.35f);
    EXPECT_EQ(rounds, 603);
}

TEST_F(Actions, ForeverRunsARoundWithoutLengthOnceAFrame) {
    int rounds = 0;
    start(Forever::create(Call::create([&] { ++rounds; })));
    Director::step(1);
    EXPECT_EQ(rounds, 2);
}

TEST_F(Actions, MovesAddUpAndAPositionSetByHandShiftsTheEnd) {
    node->setPosition({10, 0});
    node->run(MoveTo::create(1, {110, 40}));
    node->run(MoveBy::create(1, {50, 0}));
    node->run(Sequence::create({Delay::create(0.5f), JumpTo::create(0.5f, {85, 30}, 60, 2)}));
    Director::step(0);
    Director::step(0.5f);
    EXPECT_EQ(node->getPosition(), Vec2(85, 20));

    node->setPosition({85, 120});
    Director::step(0.5f);
    EXPECT_NEAR(node->getPosition().x, 85 + 50 + 25, 1e-3);
    EXPECT_NEAR(node->getPosition().y, 120 + 20 + 10, 1e-3);
}

struct Ending {
    const char* name;
    std::function<void(RefPtr<Node>&)> function;
};

class EndingCallback : public Actions, public testing::WithParamInterface<Ending> {};

TEST_P(EndingCallback, LetsNoLaterPartOfTheSequenceRun) {
    int before = 0, after = 0;
    const auto end = [&] { GetParam().function(node); };
    const auto build = [&] {
        return Sequence::create({Call::create([&] { ++before; }),
                                 Together::create({Call::create(end), Call::create([&] { ++after; })}),
                                 Call::create([&] { ++after; }), Delay::create(1), Call::create([&] { ++after; })});
    };
    node->run(build());
    node->run(Forever::create(build()));
    node->run(Ease::create(build(), Easing::sineIn));
    for (int frame = 0; frame < 4; ++frame) Director::step(1);

    EXPECT_EQ(before, 1);
    EXPECT_EQ(after, 0);
}

INSTANTIATE_TEST_SUITE_P(, EndingCallback, testing::Values(
    Ending{"StopsTheActions", [](RefPtr<Node>& node) { node->stopActions(); }},
    Ending{"RemovesTheNode", [](RefPtr<Node>& node) { node->removeFromParent(); }},
    Ending{"DropsTheLastReference", [](RefPtr<Node>& node) {
        const AutoreleasePool pool;
        node->removeFromParent();
        node = nullptr;
    }},
    Ending{"ClearsTheScene", [](RefPtr<Node>& node) {
        node = nullptr;
        Director::getScene()->removeAllChildren();
    }}), [](const auto& test) { return test.param.name; });

TEST_F(Actions, APartStartsInItsTurnAndStopsOnceWithItsTarget) {
    std::vector<std::string> events;
    const auto build = [&] {
        return Sequence::create({Delay::create(1), Witness::create(1, &events), Delay::create(1)});
    };

    start(build());
    Director::step(0.9f);
    EXPECT_TRUE(events.empty());
    Director::step(0.6f);
    node->stopActions();
    Director::step(5);
    EXPECT_EQ(events, (std::vector<std::string>{"start", "stop at 0.5"}));

    events.clear();
    start(build());
    Director::step(2.5f);
    Director::step(5);
    EXPECT_EQ(events, (std::vector<std::string>{"start", "stop at 1.0"}));
}

TEST_F(Actions, AnEasingMayPassBeyondTheEndOfASequenceWhoseLastCallWaits) {
    int calls = 0;
    float furthest = 0;
    start(Ease::create(Sequence::create({MoveTo::create(0.5f, {50, 0}), MoveTo::create(0.5f, {100, 0}),
                                         Call::create([&] { ++calls; })}), Easing::backOut));
    for (int frame = 0; frame < 9; ++frame) {
        Director::step(0.1f);
        furthest = std::max(furthest, node->getPosition().x);
    }
    EXPECT_GT(furthest, 105);
    EXPECT_EQ(calls, 0);
    Director::step(0.1f);
    EXPECT_NEAR(node->getPosition().x, 100, 1e-3);
    EXPECT_EQ(calls, 1);
}

// An action, and the values that it gives to a node half-way and at its end.
struct Change {
    const char* name;
    std::function<TimedAction*()> create;
    std::function<Vec2(Node*)> read;
    Vec2 half, end;
};

TEST_F(Actions, EachChangesItsNodeFromItsPresentStateToTheEnd) {
    const auto position = [](Node* target) { return target->getPosition(); };
    const auto scale = [](Node* target) { return Vec2(target->getScaleX(), target->getScaleY()); };
    const auto rotation = [](Node* target) { return Vec2(target->getRotation(), 0); };
    const auto color = [](Node* target) { return Vec2(target->getColor().r, target->getColor().b); };
    const auto opacity = [](Node* target) { return Vec2(target->getOpacity(), 0); };
    const auto size = [](Node* target) {
        const Size size = target->getContentSize();
        return Vec2(size.width, size.height);
    };
    float value = 0;

    const Change changes[] = {
        {"bezier", [] { return BezierTo::create(1, {20, 100}, {100, 100}, {100, 20}); }, position, {60, 80}, {100, 20}},
        {"jump", [] { return JumpTo::create(1, {120, 20}, 30, 1); }, position, {70, 50}, {120, 20}},
        {"scale", [] { return ScaleTo::create(1, 3); }, scale, {2.5f, 2}, {3, 3}},
        {"scale x, y", [] { return ScaleTo::create(1, 0, 2); }, scale, {1, 1.5f}, {0, 2}},
        {"turn the short way", [] { return RotateTo::create(1, 20); }, rotation, {0, 0}, {20, 0}},
        {"turn by", [] { return RotateBy::create(1, -720); }, rotation, {-20, 0}, {-380, 0}},
        {"fade", [] { return FadeTo::create(1, 0); }, opacity, {100, 0}, {0, 0}},
        {"tint", [] { return TintTo::create(1, {200, 0, 0}); }, color, {150, 50}, {200, 0}},
        {"resize", [] { return ResizeTo::create(1, {20, 0}); }, size, {15, 15}, {20, 0}},
        {"value", [&] { return ValueTo::create(1, 10, -30, [&](float now) { value = now; }); },
         [&](Node*) { return Vec2(value, 0); }, {-10, 0}, {-30, 0}},
    };
    for (const Change& change : changes) {
        SCOPED_TRACE(change.name);
        node->setPosition({20, 20});
        node->setScaleX(2);
        node->setScaleY(1);
        node->setRotation(340);
        node->setOpacity(200);
        node->setColor({100, 100, 100});
        node->setContentSize({10, 30});

        start(change.create()->clone());
        Director::step(0.5f);
        const Vec2 half = change.read(node);
        Director::step(0.5f);
        const Vec2 end = change.read(node);
        EXPECT_LT(glm::distance(half, change.half), 1e-3) << half.x << ", " << half.y;
        EXPECT_LT(glm::distance(end, change.end), 1e-3) << end.x << ", " << end.y;
    }
}

TEST_F(Actions, InstantStepsRunInOrderInOneStepAndNullPartsAreSkipped) {
    std::string seen;
    const auto look = [&] { seen += node->isVisible() ? "v" : "-"; };
    start(Sequence::create({Hide::create(), nullptr, Call::create(look), Show::create(), Call::create(look),
                            Call::create(nullptr), Sequence::create({}), RemoveSelf::create(), Call::create(look)}));
    EXPECT_EQ(seen, "-v");
    EXPECT_EQ(node->getParent(), nullptr);
}

}  // namespace
