#pragma once

#include <optional>
#include <utility>

#include "engine/base/AutoreleasePool.h"
#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/JavaBridge.h"
#include "services/ads/AdManager.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "tests/support/TestFolder.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/toolkit/LMSpriteFrameLoader.h"

// A new player in front of a running scene, with a clock that only frames move.
class PlayerStage : public ToolkitStage {
protected:
    PlayerStage() {
        engine::Files::setWritableFolder(folder.getPath());
        engine::Files::setSearchFolders({"1080P"});
        engine::Clock::freeze(1700049600);
        engine::JavaBridge::provide("Ads/AdManager", "staticIsAdVideoCached", [this](bool) { return videoCached; });
    }

    ~PlayerStage() override {
        engine::Director::end();
        sheets.reset();                             // while its files are still to be found
        DataManager::reset();
        DataConfig::reset();
        AdManager::reset();
        engine::AutoreleasePool::drain();
        engine::JavaBridge::clear();
        engine::Files::setSearchFolders({});
        engine::Clock::unfreeze();
    }

    // Frames of a usual screen.
    static void play(float seconds) {
        for (int i = 0; i < seconds * 60 - 0.01f; ++i) engine::Director::step(1 / 60.0f);
    }

    UserData* user() const { return DataManager::currentUser(); }

    // The pictures of all counters.
    void loadCounters() { sheets->load("MainMenuLayer/TopInfoNode", lumaro2d::LMTextureFormat::PvrCcz); }

    bool videoCached = false;

private:
    std::optional<lumaro2d::LMSpriteFrameLoader> sheets{std::in_place};
    TestFolder folder;
};
