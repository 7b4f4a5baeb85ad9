#include "engine/platform/InputQueue.h"

#include <string>
#include <vector>

#include <gtest/gtest.h>

using namespace engine;

namespace {
// Notes all input, each touch, key and text as one word: "b0:1" says that touch 0 began at x = 1.
class Notes : public InputQueue::Receiver {
public:
    void onTouch(InputQueue::Phase phase, int id, const Vec2& point) override {
        words.push_back("bmec"[static_cast<int>(phase)] + std::to_string(id) + ":" + std::to_string(static_cast<int>(point.x)));
    }
    void onKey(KeyCode code, bool pressed) override {
        words.push_back((code == KeyCode::Back ? "back" : "key") + std::string(pressed ? "+" : "-"));
    }
    void onText(const std::string& typed) override { words.push_back(typed); }

    std::vector<std::string> words;
};

std::vector<std::string> deliver() {
    Notes notes;
    InputQueue::deliver(notes);
    return notes.words;
}

using Words = std::vector<std::string>;
}  // namespace

TEST(InputQueue, DeliversInOrderOfArrivalAndJoinsMovesOfOneTouch) {
    using Phase = InputQueue::Phase;
    InputQueue::touch(Phase::Began, 0, {1, 0});
    InputQueue::touch(Phase::Moved, 0, {2, 0});
    InputQueue::touch(Phase::Moved, 1, {7, 0});
    InputQueue::touch(Phase::Moved, 0, {3, 0});
    InputQueue::key(KeyCode::Back, true);
    InputQueue::touch(Phase::Moved, 0, {4, 0});
    InputQueue::text("Mia");
    InputQueue::touch(Phase::Ended, 0, {5, 0});
    EXPECT_EQ(deliver(), (Words{"b0:1", "m0:3", "m1:7", "back+", "m0:4", "Mia", "e0:5"}));
    EXPECT_EQ(deliver(), Words());
}

TEST(InputQueue, WhatComesInDuringTheDeliveryWaitsForTheNext) {
    InputQueue::call([] {
        InputQueue::text("later");
        InputQueue::call(nullptr);
    });
    InputQueue::text("now");
    EXPECT_EQ(deliver(), Words{"now"});
    EXPECT_EQ(deliver(), Words{"later"});
}
