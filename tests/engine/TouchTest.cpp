#include "engine/scene/Touch.h"

#include "engine/scene/Event.h"
#include "engine/scene/Layer.h"
#include "tests/engine/Stage.h"

using namespace engine;

namespace {

// A layer that notes the touches and keys that it gets.
class Listener : public Layer {
public:
    Listener(Stage* test, const std::string& name) : test(test) {
        init();
        setName(name);
        setTouchEnabled(true);
    }
    bool onTouchBegan(Touch*, Event*) override {
        test->note(getName());
        if (reaction) reaction();
        return accepts;
    }
    void onTouchMoved(Touch* touch, Event*) override {
        test->note(getName() + " moved by " + std::to_string(int(touch->getLocation().x - touch->getStartLocation().x)));
        if (reaction) reaction();
    }
    void onTouchEnded(Touch*, Event*) override { test->note(getName() + " ended"); }
    void onTouchCancelled(Touch*, Event*) override { test->note(getName() + " cancelled"); }
    void onKeyPressed(KeyCode, Event*) override { test->note(getName() + " pressed"); }
    void onKeyReleased(KeyCode key, Event* event) override {
        test->note(getName() + " released");
        if (key == KeyCode::Back && accepts) event->stop();
    }

    bool accepts = false;
    std::function<void()> reaction;

private:
    Stage* test;
};

class Touches : public Stage {
protected:
    Listener* add(const std::string& name, Node* parent, int z = 0) {
        auto* listener = finishCreate(new Listener(this, name), true);
        parent->addChild(listener, z);
        return listener;
    }
    Events pressAndLift() {
        tap({10, 10});
        return takeEvents();
    }
};

TEST_F(Touches, WhatIsDrawnInFrontIsAskedFirstAsTheTreeStandsNow) {
    Listener* board = add("board", scene);
    add("piece", board);
    add("shadow", board, -1);
    Listener* dialog = add("dialog", scene, 5);
    add("button", dialog);
    Listener* panel = add("panel", scene);
    EXPECT_EQ(pressAndLift(), (Events{"button", "dialog", "panel", "piece", "board", "shadow"}));

    board->setZOrder(9);
    panel->setVisible(false);                       // an invisible layer still gets touches
    EXPECT_EQ(pressAndLift(), (Events{"piece", "board", "shadow", "button", "dialog", "panel"}));
}

TEST_F(Touches, RedirectedChildrenAreAskedInFrontOfTheirLayer) {
    class Scroller : public Listener {
    public:
        explicit Scroller(Stage* test) : Listener(test, "scroller"), content(Node::create()) {
            Node::addChild(content, 0, -1);
        }
        using Listener::addChild;
        void addChild(Node* child, int z, int tag) override { content->addChild(child, z, tag); }
        const Vector<Node*>& getChildren() const override { return content->getChildren(); }

    private:
        Node* content;
    };
    auto* scroller = finishCreate(new Scroller(this), true);
    scene->addChild(scroller);
    add("cell", scroller);
    EXPECT_EQ(pressAndLift(), (Events{"cell", "scroller"}));
}

TEST_F(Touches, ATouchBelongsToAllWhoTakeItUpToTheFirstThatSwallows) {
    add("hidden behind", scene);
    add("list", scene)->accepts = true;
    add("not interested", scene);
    Listener* button = add("button", scene);
    button->accepts = true;
    button->setSwallowsTouches(false);

    press({10, 10});
    drag({30, 10});
    lift({30, 10});
    EXPECT_EQ(takeEvents(), (Events{"button", "not interested", "list", "button moved by 20", "list moved by 20",
                                    "button ended", "list ended"}));
    press({10, 10});
    touch(InputQueue::Phase::Cancelled, {10, 10});
    lift({10, 10});
    EXPECT_EQ(takeEvents(), (Events{"button", "not interested", "list", "button cancelled", "list cancelled"}));
}

TEST_F(Touches, ALayerShownAgainAfterCleanupSwallowsTouches) {
    add("below", scene);
    RefPtr<Listener> dialog = add("dialog", scene);
    dialog->accepts = true;
    dialog->removeFromParent();
    EXPECT_EQ(pressAndLift(), Events{"below"});
    scene->addChild(dialog);
    EXPECT_EQ(pressAndLift(), (Events{"dialog", "dialog ended"}));
}

TEST_F(Touches, HandlersMayTakeLayersAwayAndSwitchThemOff) {
    Listener* last = add("last", scene);
    Listener* removed = add("removed", scene);
    Listener* off = add("off", scene);
    Listener* first = add("first", scene);
    for (Listener* listener : {last, removed, off, first}) {
        listener->accepts = true;
        listener->setSwallowsTouches(false);
    }
    press({0, 0});
    first->reaction = [=] {
        removed->removeFromParent();
        off->setTouchEnabled(false);
        first->removeFromParent();
    };
    takeEvents();
    drag({1, 0});
    EXPECT_EQ(takeEvents(), (Events{"first moved by 1", "last moved by 1"}));

    off->setTouchEnabled(true);                     // it doesn't get back the touch that it held
    lift({1, 0});
    EXPECT_EQ(takeEvents(), Events{"last ended"});

    off->reaction = [&, last] {
        last->setTouchEnabled(false);
        add("new", scene);
    };
    EXPECT_EQ(pressAndLift(), (Events{"off", "off ended"}));
}

TEST_F(Touches, KeysGoFromFrontToBackUntilOneStopsThem) {
    Listener* room = add("room", scene);
    Listener* dialog = add("dialog", scene);
    add("deaf", scene);
    room->setKeyboardEnabled(true);
    dialog->setKeyboardEnabled(true);
    dialog->accepts = true;
    for (const KeyCode key : {KeyCode::Back, KeyCode::Other}) {
        InputQueue::key(key, true);
        InputQueue::key(key, false);
    }
    Director::step(0);
    EXPECT_EQ(takeEvents(), (Events{"dialog pressed", "room pressed", "dialog released",
                                    "dialog pressed", "room pressed", "dialog released", "room released"}));
}

}  // namespace
