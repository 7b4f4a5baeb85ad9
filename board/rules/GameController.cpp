#include "board/rules/GameController.h"

#include "level/model/data/GameData.h"

GameController::GameController() = default;
GameController::~GameController() = default;

GameController* GameController::sharedInstance() {
    static auto* shared = new GameController();
    return shared;
}

void GameController::setCurrentGameData(GameData* value) { gameData = value; }

bool GameController::isDoubleMissile() const { return gameData && gameData->getDoubleMissile(); }
