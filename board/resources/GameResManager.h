#pragma once

#include <memory>

#include "ui/toolkit/LMSpriteFrameLoader.h"

class LevelCfg;

// Loads the sprite sheets, music and animations of a level when it begins. When it ends, all but the music is unloaded.
class GameResManager {
public:
    static GameResManager* sharedInstance();

    void loadBasicResource();
    void loadSpecificResource(LevelCfg* level);     // what only some levels show
    void unloadAllResource(LevelCfg* level);

private:
    GameResManager();

    std::unique_ptr<lumaro2d::LMSpriteFrameLoader> sheets;
};
