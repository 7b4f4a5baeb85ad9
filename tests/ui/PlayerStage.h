#pragma once

#include <optional>
#include <utility>

#include "services/save/UserData.h"
#include "tests/support/TestPlayer.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

// A fixture with a new player and a running scene. The clock moves only with the frames.
class PlayerStage : public ToolkitStage, protected TestPlayer {
protected:
    PlayerStage() {
        engine::Files::setSearchFolders({"1080P"});
        engine::JavaBridge::provide("Ads/AdManager", "staticIsAdVideoCached", [this](bool) { return videoCached; });
    }

    ~PlayerStage() override {
        engine::Director::end();
        sheets.reset();                             // needs the search folder
        engine::Files::setSearchFolders({});
    }

    // Plays at the usual 60 frames a second.
    static void play(float seconds) {
        for (int i = 0; i < seconds * 60 - 0.01f; ++i) engine::Director::step(1 / 60.0f);
    }

    // Loads the pictures of all counters.
    void loadCounters() { sheets->load("MainMenuLayer/TopInfoNode", lumaro2d::LMTextureFormat::PvrCcz); }

    bool videoCached = false;

private:
    std::optional<lumaro2d::LMSpriteFrameLoader> sheets{std::in_place};
};
