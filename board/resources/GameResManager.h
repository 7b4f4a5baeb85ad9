#pragma once

#include <memory>

#include "ui/toolkit/LMSpriteFrameLoader.h"

class LevelCfg;

// The sprite sheets, music and effects of a level: loaded when it begins, gone when it ends.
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
