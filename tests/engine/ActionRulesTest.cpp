#include "engine/actions/Actions.h"
#include "engine/base/AutoreleasePool.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

class ActionRules : public Stage {
protected:
    ActionRules() { scene->addChild(node = Node::create()); }

    Call* call(const std::string& event) {
        return Call::create([this, event] { note(event); });
    }

    RefPtr<Node> node;
};

// An action that notes the time of each of its steps.
class Ticker : public Action {
public:
    explicit Ticker(std::vector<float>& times) : times(times) {}
    void step(float) override { times.push_back(getElapsed()); }
    bool isDone() const override { return false; }

private:
    std::vector<float>& times;
};

TEST_F(ActionRules, AnActionNeverRunsInsideTheCallThatStartsIt) {
    node->run(call("at once"));
    EXPECT_EQ(takeEvents(), Events{});

    // An action that a callback starts waits for the next step, too: on the same node, on its parent, and on a node
    // that is added only now.
    const RefPtr<Node> later = Node::create();
    later->run(call("entered"));
    node->run(Call::create([&] {
        node->run(call("same node"));
        scene->run(call("other node"));
        scene->addChild(later);
        note("callback");
    }));
    Director::step(1);
    EXPECT_EQ(takeEvents(), (Events{"at once", "callback"}));
    Director::step(0);
    EXPECT_EQ(takeEvents(), (Events{"same node", "entered", "other node"}));
}

TEST_F(ActionRules, AnActionOfADialogThatIsBuiltBeforeItIsShownPlaysFromItsFirstMoment) {
    std::vector<float> times;
    const RefPtr<Node> dialog = Node::create();
    dialog->run(finishCreate(new Ticker(times), true));
    Director::step(5);
    EXPECT_TRUE(times.empty());

    scene->addChild(dialog);
    for (int i = 0; i < 3; ++i) Director::step(0.5f);
    EXPECT_EQ(times, (std::vector<float>{0, 0.5f, 1}));
}

TEST_F(ActionRules, AnActionIsFoundByItsTagUntilItsLastCallHasRun) {
    const auto look = [this](const std::string& who) { note(who + (node->findAction(102) ? " finds it" : " doesn't")); };
    Action* wobble = Sequence::create({Delay::create(0.5f), Call::create([&] { look("its last step"); })});
    wobble->setTag(102);
    node->run(wobble);
    node->run(Sequence::create({Delay::create(0.5f), Call::create([&] { look("the next action"); })}));
    Director::step(0);
    look("before the end");
    Director::step(0.5f);
    EXPECT_EQ(events, (Events{"before the end finds it", "its last step finds it", "the next action doesn't"}));
}

TEST_F(ActionRules, ACallbackMayDropTheLastReferenceToItsNode) {
    class Mortal : public Node {
    public:
        explicit Mortal(ActionRules* test) : test(test) {}
        ~Mortal() override { test->note("destroyed"); }

    private:
        ActionRules* test;
    };
    node = RefPtr<Node>::adopt(new Mortal(this));
    scene->addChild(node);
    node->run(Sequence::create({Call::create([this] {
        node->removeFromParent();
        node = nullptr;
        note("removed");
    }), call("the rest")}));
    node->run(call("another action"));
    for (int i = 0; i < 3; ++i) Director::step(1);
    EXPECT_EQ(events, (Events{"removed", "destroyed"}));
}

TEST_F(ActionRules, ADetachedNodeKeepsItsActionsAndARemovedOneLosesThem) {
    std::vector<float> times;
    node->run(finishCreate(new Ticker(times), true));
    node->schedule("tick", 0, [this](float) { note("tick"); });
    for (int i = 0; i < 2; ++i) Director::step(0.5f);
    node->detachFromParent();
    Director::step(0.5f);
    scene->addChild(node);
    Director::step(0.5f);
    EXPECT_EQ(times, (std::vector<float>{0, 0.5f, 1}));
    EXPECT_EQ(takeEvents(), Events(3, "tick"));

    node->removeFromParent();
    scene->addChild(node);
    Director::step(0.5f);
    EXPECT_EQ(times.size(), 3u);
    EXPECT_EQ(takeEvents(), Events{});
}

TEST_F(ActionRules, OnStopIsCalledOnceBeforeTheTargetIsCleared) {
    class Shake : public Ticker {
    public:
        Shake(std::vector<float>& times, ActionRules* test) : Ticker(times), test(test) {}
        void onStop() override {
            getTarget()->setPosition({1, 2});
            test->note("stopped");
        }

    private:
        ActionRules* test;
    };
    std::vector<float> times;
    const auto shake = RefPtr<Shake>::adopt(new Shake(times, this));
    const std::function<void()> ways[] = {
        [&] { node->stopActions(); },
        [&] { node->stopAction(401); },
        [&] { node->removeFromParent(); },
        [&] { node->run(Call::create([&] { node->stopActions(); })); },
        [&] {                                       // the node is destroyed while it has no parent
            node->detachFromParent();
            node = nullptr;
            AutoreleasePool::drain();
        },
    };
    shake->setTag(401);
    for (const auto& stop : ways) {
        if (!node->getParent()) scene->addChild(node);
        node->setPosition({0, 0});
        node->run(shake);
        Director::step(0);
        stop();
        Director::step(0);
        EXPECT_EQ(takeEvents(), Events{"stopped"});
        EXPECT_EQ(shake->getTarget(), nullptr);
        EXPECT_TRUE(!node || node->getPosition() == Vec2(1, 2));
    }
}

TEST_F(ActionRules, APausedNodeRestsUntilItResumesOrEntersAgain) {
    std::vector<float> times;
    node->run(finishCreate(new Ticker(times), true));
    node->pause();
    Director::step(1);
    EXPECT_TRUE(times.empty());
    node->resume();
    Director::step(1);
    node->pause();
    Director::step(1);
    EXPECT_EQ(times, std::vector<float>{0});
    node->detachFromParent();
    scene->addChild(node);
    Director::step(1);
    EXPECT_EQ(times, (std::vector<float>{0, 1}));
}

// Many callbacks end by setting the next callback, which replaces the function object that is running.
TEST_F(ActionRules, ACallbackMayReplaceOrEmptyItselfWhileItRuns) {
    const std::string kept = "a text that is too long to stand inside the function object itself";
    Node* child = Node::create();
    child->setEnteredCallback([this, child, kept] {
        child->setEnteredCallback({});
        note(kept);
    });
    scene->addChild(child);
    EXPECT_EQ(takeEvents(), Events{kept});

    child->schedule("key", 0, [this, child, kept](float) {
        child->schedule("key", 0, [this](float) { note("replaced"); });
        note(kept);
    });
    Director::step(0);
    EXPECT_EQ(takeEvents(), Events{kept});
    Director::step(0);
    EXPECT_EQ(takeEvents(), Events{"replaced"});
}

}  // namespace
