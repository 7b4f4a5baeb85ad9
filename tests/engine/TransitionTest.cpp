#include "engine/scene/Transition.h"

#include "engine/base/AutoreleasePool.h"
#include "engine/scene/FadeTransition.h"
#include "engine/scene/Layer.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

// A scene, transition or node that notes when it enters, exits and is destroyed.
template <class Base>
class Noting : public Base {
public:
    Noting(Stage* test, const std::string& name) : test(test) {
        this->init();
        this->setName(name);
    }
    ~Noting() override { test->note(this->getName() + " destroyed"); }
    void onEnter() override {
        test->note(this->getName() + " enters");
        Base::onEnter();
    }
    void onEnterTransitionDidFinish() override {
        Base::onEnterTransitionDidFinish();
        test->note(this->getName() + " has entered");
    }
    void onExit() override {
        Base::onExit();
        test->note(this->getName() + " exits");
    }

private:
    Stage* test;
};

// A transition that ends when the test says so.
class Curtain : public Noting<Transition> {
public:
    Curtain(Stage* test, Scene* incoming) : Noting(test, "curtain") { initWithDuration(1, incoming); }
    using Transition::finish;
    using Transition::showIncoming;
};

class Transitions : public Stage {
protected:
    Transitions() {
        Director::setScene(create<Scene>("old"));
        Director::step(0);
        AutoreleasePool::drain();
        takeEvents();
    }

    template <class Base>
    Noting<Base>* create(const std::string& name) { return finishCreate(new Noting<Base>(this, name), true); }
};

TEST_F(Transitions, BothScenesRunUntilTheEndWhichEveryNodeHearsOnce) {
    auto* next = create<Scene>("new");
    const RefPtr<Curtain> curtain = finishCreate(new Curtain(this, next), true);
    Director::setScene(curtain);
    EXPECT_EQ(takeEvents(), Events{});              // nothing happens inside the call
    Director::step(0);
    EXPECT_EQ(takeEvents(), (Events{"curtain enters", "new enters", "curtain has entered"}));
    EXPECT_EQ(Director::getScene(), curtain);

    next->addChild(create<Node>("early"));
    curtain->finish();
    EXPECT_EQ(takeEvents(), Events{"early enters"});
    Director::step(0);
    EXPECT_EQ(takeEvents(), (Events{"old exits", "curtain exits", "early has entered", "new has entered", "old destroyed"}));
    EXPECT_EQ(Director::getScene(), next);

    next->addChild(create<Node>("late"));
    EXPECT_EQ(takeEvents(), (Events{"late enters", "late has entered"}));
}

TEST_F(Transitions, NothingCanBeTouchedMeanwhile) {
    class Button : public Layer {
    public:
        explicit Button(Stage* test) : test(test) {
            init();
            setTouchEnabled(true);
            setKeyboardEnabled(true);
        }
        bool onTouchBegan(Touch*, Event*) override { return test->note("touched"), true; }
        void onTouchEnded(Touch*, Event*) override { test->note("lifted"); }
        void onTouchesForgotten() override { test->note("forgotten"); }
        void onKeyPressed(KeyCode, Event*) override { test->note("key"); }

    private:
        Stage* test;
    };
    Director::getScene()->addChild(finishCreate(new Button(this), true));
    const RefPtr<Scene> next = Scene::create();
    next->addChild(finishCreate(new Button(this), true));

    press({1, 1});
    Director::setScene(FadeTransition::create(1, next));
    lift({1, 1});
    EXPECT_EQ(takeEvents(), (Events{"touched", "forgotten"}));
    tap({1, 1});
    InputQueue::key(KeyCode::Back, true);
    press({1, 1});                                  // this finger stays down until the transition ends
    EXPECT_EQ(takeEvents(), Events{});

    Director::step(1);
    Director::step(0);
    takeEvents();
    lift({1, 1});
    EXPECT_EQ(takeEvents(), Events{});
    tap({1, 1});
    EXPECT_EQ(takeEvents(), (Events{"touched", "lifted"}));
}

TEST_F(Transitions, AFadeShowsOneSceneAtATime) {
    const RefPtr<Scene> old = Director::getScene();
    Scene* next = Scene::create();
    auto* fade = FadeTransition::create(1, next);
    Director::setScene(fade);
    Director::step(0.25f);
    EXPECT_TRUE(old->isVisible() && !next->isVisible());
    EXPECT_EQ(fade->getChildren().at(0)->getOpacity(), 128);
    Director::step(0.25f);
    EXPECT_TRUE(!old->isVisible() && next->isVisible());
    EXPECT_EQ(fade->getChildren().at(0)->getOpacity(), 255);
    Director::step(0.5f);
    EXPECT_EQ(Director::getScene(), fade);
    Director::step(0);
    EXPECT_EQ(Director::getScene(), next);
    EXPECT_TRUE(old->isVisible());                  // its owner may show it again
}

TEST_F(Transitions, AnotherSceneEndsARunningTransitionFirst) {
    auto* curtain = finishCreate(new Curtain(this, create<Scene>("second")), true);
    Director::setScene(curtain);
    Director::step(0);
    Director::setScene(create<Scene>("third"));
    takeEvents();
    Director::step(0);
    EXPECT_EQ(takeEvents(), (Events{"old exits", "curtain exits", "second has entered", "second exits", "third enters",
                                    "third has entered", "old destroyed", "curtain destroyed", "second destroyed"}));
}

TEST_F(Transitions, ATransitionHandedOverTwiceGoesOn) {
    auto* next = create<Scene>("new");
    const RefPtr<Curtain> curtain = finishCreate(new Curtain(this, next), true);
    for (int i = 0; i < 2; ++i) {
        Director::setScene(curtain);
        Director::step(0);
        EXPECT_EQ(Director::getScene(), curtain);
    }
    curtain->finish();
    Director::step(0);
    EXPECT_EQ(Director::getScene(), next);
}

TEST_F(Transitions, TheEndLeavesNoSceneRunning) {
    auto* curtain = finishCreate(new Curtain(this, create<Scene>("new")), true);
    Director::setScene(curtain);
    Director::step(0);
    takeEvents();
    InputQueue::call([] { Director::end(); });
    InputQueue::call([this] { note("the frame goes on"); });
    EXPECT_FALSE(Director::hasEnded());
    Director::step(0);
    EXPECT_TRUE(Director::hasEnded());
    EXPECT_EQ(Director::getScene(), nullptr);
    EXPECT_EQ(takeEvents(), (Events{"the frame goes on", "old exits", "curtain exits", "new exits", "old destroyed",
                                    "curtain destroyed", "new destroyed"}));
}

}  // namespace
