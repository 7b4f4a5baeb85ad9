#include "screw/ScrewGameData.h"

#include "screw/ScrewBoardData.h"
#include "screw/ScrewLevelCfg.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/ScrewBatteryData.h"
#include "services/save/UserData.h"

using namespace engine;

ScrewGameData::ScrewGameData() = default;
ScrewGameData::~ScrewGameData() = default;

ScrewGameData* ScrewGameData::create(ScrewLevelCfg* cfg) {
    auto* created = new ScrewGameData();
    created->initWithLevel(cfg);
    return finishCreate(created, true);
}

void ScrewGameData::initWithLevel(ScrewLevelCfg* level) {
    if (!level) return;
    cfg = level;
    levelID = level->getLevelID();
    timeLeft = timeTotal = level->getlimitTime();
    for (const auto& [index, board] : level->getAllBoardCfgs()) boards.set(index, ScrewBoardData::create(board));
}

ScrewLevelCfg* ScrewGameData::getScrewLevelCfg() {
    if (!cfg) cfg = DataConfig::shareInstance()->getScrewLevelCfg(levelID);
    return cfg;
}

void ScrewGameData::screwLevelWin() {
    status = kScrewGameWon;
    auto* user = DataManager::currentUser();
    if (!isUnlimitedBattery) user->getScrewBatteryData()->reward(1, true, true);
    user->setUnlockScrewLevel(levelID + 1);
    DataManager::saveUserData();
}
