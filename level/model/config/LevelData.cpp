#include "level/model/config/LevelData.h"

#include "level/model/config/LevelCfg.h"
#include "services/config/DataConfig.h"

LevelData::LevelData() = default;
LevelData::LevelData(int levelID, LevelScene scene) : levelID(levelID), scene(scene) {}
LevelData::LevelData(LevelCfg* cfg, LevelScene scene)
    : cfg(cfg), levelID(cfg ? cfg->getLevelID() : 1), scene(scene) {}
LevelData::~LevelData() = default;

LevelData* LevelData::create(int levelID, LevelScene scene) {
    return engine::finishCreate(new LevelData(levelID, scene), true);
}

LevelData* LevelData::create(LevelCfg* cfg, LevelScene scene) {
    return engine::finishCreate(new LevelData(cfg, scene), true);
}

LevelCfg* LevelData::getLevelCfg() {
    if (!cfg) cfg = DataConfig::shareInstance()->getLevelCfg(levelID);
    return cfg;
}
