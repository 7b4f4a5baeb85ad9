#include "framework/events/LMEventCenter.h"

#include <atomic>
#include <string>
#include <thread>
#include <utility>

#include <gtest/gtest.h>

using namespace engine;
using namespace lumaro2d;

namespace {
// Each listener adds its letter to `called`, so that a test sees who was called, in order.
class EventCenter : public testing::Test {
protected:
    void listen(Ref& target, const std::string& letter, std::function<void()> then = nullptr,
                const char* name = "move") {
        center.addListener(name, &target, [=, this](LMEvent*) {
            called += letter;
            if (then) then();
        });
    }

    // Posts an event, and gives the letters of all who were called.
    std::string post(const char* name = "move") {
        called.clear();
        center.postEvent(name);
        return called;
    }

    LMEventCenter center;
    std::string called;
    Ref a, b, c;
};

// A dialog that listens until it is destroyed.
class Dialog : public Ref {
public:
    Dialog(LMEventCenter& center, std::string& called, const char* name) : center(center) {
        center.addListener(name, this, [this, &called](LMEvent*) { called += letter; });
    }
    ~Dialog() override {
        letter = '!';
        center.removeListener(this);
    }

private:
    LMEventCenter& center;
    std::string letter = "d";
};
}  // namespace

TEST_F(EventCenter, CallsInOrderOfRegistration) {
    listen(a, "a");
    listen(b, "b");
    listen(a, "A");
    listen(c, "c", nullptr, "other");
    EXPECT_EQ("abA", post());
    EXPECT_EQ("", post("Move"));

    center.removeListener("move", &a);
    EXPECT_EQ("b", post());
    EXPECT_EQ("c", post("other"));
    center.removeListener(&b);
    center.removeListener(&c);
    EXPECT_EQ("", post() + post("other"));
}

TEST_F(EventCenter, IgnoresWhatNamesNobody) {
    listen(a, "a");
    listen(b, "b", nullptr, "");
    center.addListener("move", nullptr, [this](LMEvent*) { called += "null"; });
    center.addListener("move", &b, nullptr);
    center.removeListener(nullptr);
    center.removeListener("move", nullptr);
    center.postEvent(nullptr);
    EXPECT_EQ("a", post());
    EXPECT_EQ("", post(""));
}

TEST_F(EventCenter, AnEventCarriesItsDataAndItsHandledFlag) {
    Ref data;
    center.postEvent("move", &data);
    listen(c, "c", nullptr, "other");
    center.postEvent("move", &data);
    EXPECT_EQ(1, data.getUseCount());

    center.addListener("move", &a, [&](LMEvent* event) {
        EXPECT_EQ(&data, event->getUserData());
        EXPECT_FALSE(event->isHandled());
        event->setIsHandled(true);
    });
    center.addListener("move", &b, [&](LMEvent* event) {
        EXPECT_TRUE(event->isHandled());
        called += event->getName();
    });
    center.postEvent("move", &data);
    EXPECT_EQ("move", called);
    EXPECT_EQ(1, data.getUseCount());
}

TEST_F(EventCenter, ChangesWaitForTheOutermostEvent) {
    bool changed = false;
    listen(a, "a", [&] {
        if (std::exchange(changed, true)) return;
        center.removeListener(&b);
        listen(c, "c");
        center.postEvent("move");       // still the old listeners
    });
    listen(b, "b");
    EXPECT_EQ("aabb", post());
    EXPECT_EQ("ac", post());
}

TEST_F(EventCenter, WhatIsAddedAfterRemovingAllSurvives) {
    listen(a, "a", [this] {
        center.removeAllListeners();
        listen(c, "c");
    });
    listen(b, "b");
    EXPECT_EQ("ab", post());
    EXPECT_EQ("c", post());
    center.removeAllListeners();
    EXPECT_EQ("", post());
}

TEST_F(EventCenter, ADialogClosedByAListenerLivesUntilTheEventEnds) {
    auto* dialog = new Dialog(center, called, "later");
    listen(a, "a", [&] {
        center.removeListener("move", dialog);
        dialog->release();
    });
    center.addListener("move", dialog, [&](LMEvent*) {
        called += dialog->getUseCount() > 0 ? "d" : "!";
        center.postEvent("later");
    });
    center.addListener("move", dialog, [&](LMEvent*) { called += "D"; });
    EXPECT_EQ("addD", post());
    EXPECT_EQ("", post("later"));
}

TEST_F(EventCenter, ADestroyedTargetIsNotCalledAnyMore) {
    auto* dialog = new Dialog(center, called, "later");
    listen(a, "a", [&] {
        dialog->release();              // no listener of this event, so nothing holds it
        center.postEvent("later");
    });
    EXPECT_EQ("a", post());
    EXPECT_EQ("", post("later"));
}

TEST_F(EventCenter, ATargetThatRegistersAndDiesWithinAnEventLeavesNothing) {
    listen(a, "a", [&] { (new Dialog(center, called, "later"))->release(); });
    EXPECT_EQ("a", post());
    EXPECT_EQ("", post("later"));
}

TEST_F(EventCenter, ACallbackMayHoldTheLastReferenceToAnOwner) {
    for (bool duringAnEvent : {false, true}) {
        listen(a, "a", [&] { if (duringAnEvent) center.removeListener(&b); });
        auto dialog = RefPtr<Dialog>::adopt(new Dialog(center, called, "later"));
        center.addListener("move", &b, [dialog](LMEvent*) {});
        dialog = nullptr;
        post();
        center.removeListener(&b);      // the dialog's destructor calls the center
        EXPECT_EQ("", post("later"));
        center.removeListener(&a);
    }
}

TEST_F(EventCenter, ThreadsMayPostAndChangeSideBySide) {
    std::atomic<int> heard = 0;
    center.addListener("move", &a, [&](LMEvent*) { ++heard; });
    constexpr int kRounds = 500;
    const auto work = [&](Ref* target) {
        for (int i = 0; i < kRounds; ++i) {
            center.addListener("move", target, [](LMEvent*) {});
            center.postEvent("move");
            center.removeListener(target);
        }
    };
    std::thread first(work, &b), second(work, &c);
    first.join();
    second.join();
    EXPECT_EQ(2 * kRounds, heard);
    center.removeListener(&a);
    EXPECT_EQ(1, a.getUseCount());
    EXPECT_EQ(1, b.getUseCount());
    EXPECT_EQ("", post());
}
