#pragma once

#include "engine/base/RefPtr.h"
#include "services/config/GameTypes.h"

class LevelCfg;

// A level that was chosen to be played: which one, from which main screen (story or treasure room), and how many moves
// it has more or less than its configuration says.
class LevelData : public engine::Ref {
public:
    static LevelData* create(int levelID, LevelScene scene);
    static LevelData* create(LevelCfg* cfg, LevelScene scene);      // level 1 when `cfg` is null
    LevelData();
    LevelData(int levelID, LevelScene scene);
    LevelData(LevelCfg* cfg, LevelScene scene);
    ~LevelData() override;

    LevelCfg* getLevelCfg();                                        // read at the first call; null for an unknown level

    virtual int getLevelID() const { return levelID; }
    virtual void setLevelID(int value) { levelID = value; }
    virtual LevelScene getLevelScene() const { return scene; }
    virtual void setLevelScene(LevelScene value) { scene = value; }
    virtual int getExtraMoves() const { return extraMoves; }        // negative: fewer moves
    virtual void setExtraMoves(int value) { extraMoves = value; }

private:
    engine::RefPtr<LevelCfg> cfg;
    int levelID = 1;
    LevelScene scene = kLevelSceneMain;
    int extraMoves = 0;
};
