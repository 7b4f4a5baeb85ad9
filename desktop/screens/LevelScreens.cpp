#include <algorithm>

#include "desktop/screens/ScreenList.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/dialogs/BeginLevelAlert.h"
#include "level/scene/dialogs/BeginTargetAlert.h"
#include "level/scene/dialogs/ExitGameAlert.h"
#include "level/scene/dialogs/OutOfMovesAlert.h"
#include "level/scene/dialogs/WinAlert.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

namespace {
LevelData* getNextLevel(LevelScene scene = kLevelSceneMain) {
    return LevelData::create(std::min(DataManager::currentUser()->getUnlockLevel(), kGameTotalLevelNum), scene);
}

GameData* startLevel(LevelScene scene = kLevelSceneMain) { return GameData::create(getNextLevel(scene), nullptr); }

OutOfMovesAlert* runOutOfMoves(int playOns) {
    GameData* game = startLevel();
    game->setPlayOnCount(playOns);
    return OutOfMovesAlert::create(game);
}

WinAlert* winLevel(LevelScene scene) {
    GameData* game = startLevel(scene);
    game->levelWin();
    return WinAlert::create(game);
}
}  // namespace

std::vector<ScreenEntry> getLevelScreens() {
    return {
        {"GameLayer", [] { return GameLayer::create(startLevel()); }},
        {"BeginLevelAlert", [] { return BeginLevelAlert::create(getNextLevel(), false); }},
        {"BeginLevelAlert:retry", [] { return BeginLevelAlert::create(getNextLevel(), true); }},
        {"BeginLevelAlert:treasure", [] { return BeginLevelAlert::create(getNextLevel(kLevelSceneTreasure), false); }},
        {"BeginTargetAlert", [] { return BeginTargetAlert::create(getNextLevel()); }},
        {"ExitGameAlert", [] { return ExitGameAlert::create(startLevel()); }},
        {"OutOfMovesAlert", [] { return runOutOfMoves(0); }},
        {"OutOfMovesAlert:later", [] { return runOutOfMoves(3); }},
        {"WinAlert", [] { return winLevel(kLevelSceneMain); }},
        {"WinAlert:treasure", [] { return winLevel(kLevelSceneTreasure); }},
    };
}
