#pragma once

#include "engine/base/RefPtr.h"
#include "ui/dialogs/AlertBase.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class Scene;
}
class Reward;
class TopInfoNode;

// A small main screen. It loads what all main screens load: sheets, a picture, an animated figure and the top bar.
class TestRoom : public lumaro2d::LMLayerBase {
public:
    static engine::Scene* createScene();
    static TestRoom* getCurrent();                  // null unless the running scene has one

    ~TestRoom() override;
    bool init() override;
    void onEnter() override;
    void onExit() override;

    // Gives the player jewels at once. The counter in the top bar follows when they have flown to it.
    void flyJewels(int number);

    TopInfoNode* bar = nullptr;
    static inline int alive = 0;

private:
    lumaro2d::LMSpriteFrameLoader sheets;
};

// A small dialog with the usual parts: a background, a title, a close button and counters.
class TestDialog : public AlertBase {
public:
    static TestDialog* create() { return createAlert<TestDialog>(); }
    TestDialog();
    ~TestDialog() override { --alive; }
    void build() override;

    static inline int alive = 0;
};
