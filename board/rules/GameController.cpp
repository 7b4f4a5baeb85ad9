#include "board/rules/GameController.h"

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationController.h"
#include "board/elements/BoardLayer.h"
#include "board/elements/CloudLayer.h"
#include "board/elements/FridgeSprite.h"
#include "board/elements/LipstickBoxSprite.h"
#include "board/elements/PerfumeLayer.h"
#include "board/elements/PicnicLayer.h"
#include "board/elements/WaterLayer.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/Booster.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TargetData.h"
#include "level/model/data/TargetItemData.h"
#include "level/model/elements/Fridge.h"
#include "level/model/elements/LipstickBox.h"
#include "level/model/elements/Perfume.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"
#include "level/scene/TilesLayer.h"
#include "race/LiveEventData.h"
#include "services/analytics/TATypes.h"
#include "services/save/DataManager.h"
#include "services/save/LivesData.h"
#include "services/save/UserData.h"

using namespace engine;

GameController::GameController() = default;
GameController::~GameController() = default;

GameController* GameController::sharedInstance() {
    static auto* shared = new GameController();
    return shared;
}

void GameController::setCurrentGameData(GameData* value) { gameData = value; }

bool GameController::isDoubleMissile() const { return gameData && gameData->getDoubleMissile(); }

GamePageLayer* GameController::getPlayingPage() const { return gameData && gameLayer ? gameLayer->getPlayingPage() : nullptr; }

ElementLayer* GameController::findLayer(ElementsLayerType type) const {
    const GamePageLayer* page = getPlayingPage();
    return page ? page->getElementLayer(type) : nullptr;
}

// The course of a level

void GameController::startGame() {
    if (!gameData || !gameLayer) return;
    gameData->setGameStatus(kGamePlaying);
    showWind();
    CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
    if (!board) return;
    board->initClippingNodeForNewElement();
    board->checkMatchAndRepair();
    board->setIsNeedCheck();
    board->moveCar(true);
    board->setUpdateEnabled(true);
}

void GameController::exitGame(bool unloadsResources) {
    if (gameLayer) gameLayer->exitGame(unloadsResources);
}

void GameController::oneElementWillSwap() {
    if (gameLayer) gameLayer->hideGuideAndLock();
}

void GameController::oneElementSwapped() {
    if (!gameData || !gameLayer) return;
    bool hasPaid = false;
    for (Booster* booster : gameData->getSelecterBoosters()) hasPaid = booster->doConsume() || hasPaid;
    if (!gameData->getIsMoved()) {
        DataManager::currentUser()->getLivesData()->finishLivesReturn();
        gameData->getLiveEventData()->levelMoved(gameData);
    }
    if (!gameData->getIsMoved() || hasPaid) DataManager::saveUserData();
    gameData->setIsMoved(true);
    if (gameData->getMoves() > 0) gameData->setMoves(gameData->getMoves() - 1);
    if (gameData->getMoves() < 1 && gameData->getGameStatus() != kGameLastBonus) gameData->setWillFail(true);
    gameLayer->refreshMovesLabel();
    gameData->setWillConvey(true);
}

void GameController::resume(CandyLayer* board) {
    if (!board) return;
    board->beginToRepair();
    board->setUpdateEnabled(true);
}

void GameController::repairAndClearFinished() {
    if (!gameData || !gameLayer) return;
    CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
    gameData->setCombo(0);
    checkAndSpreadButter();
    checkPerfumeCanCollect();
    gameLayer->setWillNextGuide();
    if (gameData->getWillWin() || gameData->getWillFail() || gameData->getWillMoveTile()) endTurn(board);
    else if (gameData->getGameStatus() == kGameLastBonus) goOnWithLastBonus(board);
    gameLayer->refreshMovesLabel();
}

// When a turn has several outcomes, a win comes first, then the next area, and only then running out of moves.
void GameController::endTurn(CandyLayer* board) {
    gameLayer->hideItemUse();
    if (board) board->setUpdateEnabled(false);
    if (gameData->getWillWin()) {
        gameData->setWillWin(false);
        gameData->setWillMoveTile(false);
        gameData->setWillFail(false);
        gameData->setGameStatus(kGameLastBonus);
        gameLayer->beginWaitLevelCompete();
    } else if (gameData->getWillMoveTile()) {
        moveToNextArea(board);
    } else {
        gameData->setWillFail(false);
        gameData->levelFail();
        gameLayer->showOutOfMoves();
    }
}

void GameController::moveToNextArea(CandyLayer* board) {
    if (board && board->clearLeftRingBox()) return resume(board);       // moves on once the ring boxes are open
    gameData->setWillMoveTile(false);
    GamePageLayer* page = getPlayingPage();
    if (page && page->moveToNextCheckpoint()) return;
    const GamePageData* data = getCurrentPage();
    if (data && gameLayer->moveToGamePage(data->getNextPage(), true)) return;
    if (gameData->getWillFail()) endTurn(board);            // the last area, and no move is left
    else resume(board);
}

// Needed because the condition for leaving an area can also be met in the last area.
bool GameController::hasNextArea() const {
    const GamePageData* page = getCurrentPage();
    return page && (page->getCheckpointData(page->getCurCheckpointIndex() + 1) || gameData->getGamePageData(page->getNextPage()));
}

void GameController::goOnWithLastBonus(CandyLayer* board) {
    if (board) board->setUpdateEnabled(false);
    beginLastBonus();
}

void GameController::beginLastBonus() {
    if (!gameData || !gameLayer) return;
    CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
    if (board && board->doLastBonus(gameData)) return resume(board);
    if (gameData->getIsLastBonusSkipped()) return;
    gameData->levelWin();
    if (gameLayer->checkShowPiggyBankCollectAlert()) return;
    gameLayer->hideGameLayerBeforeWin();
    gameLayer->showWinAlert();
}

void GameController::failedCauseNoMatch() {
    if (!gameData || !gameLayer) return;
    if (CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy)) board->setUpdateEnabled(false);
    gameLayer->sendLevelEnd(kTALevelNoPossibleMove);
    gameData->levelFail();
    gameData->getLiveEventData()->levelFailed(gameData);
    gameLayer->showFailAlert();
}

int GameController::getCombo() const { return gameData ? gameData->getCombo() : 0; }

void GameController::addCombo() {
    if (gameData) gameData->setCombo(gameData->getCombo() + 1);
}

// Goals

static TargetItemData* findGoal(const GameData* game, const ElementData* element) {
    for (const auto& entry : game->getTargetData()->getAllTargetItems()) {
        if (entry.second->canCollect(element) && !entry.second->isFinished(game)) return entry.second;
    }
    return nullptr;
}

static float takeCollectDelay(ElementData* element) {
    auto* data = dynamic_cast<ClearableElementData*>(element);
    if (!data) return 0;
    const float delay = data->getCollectDelay();
    data->setCollectDelay(0);
    return delay;
}

bool GameController::ifCurrentTarget(const ElementData* element) const {
    return gameData && gameData->getTargetData()->canCollect(element);
}

bool GameController::checkElementCanBeCollected(ElementSprite* sprite, float delay) {
    if (!gameData || !gameLayer || !sprite) return false;
    auto* cloths = getLayer<PicnicLayer>(kElementsLayerPicnic);
    if (cloths && cloths->checkAndCollect(sprite, delay)) return false;
    if (auto* box = dynamic_cast<LipstickBoxSprite*>(sprite)) return checkLipstickBoxCanBeCollected(box, delay);

    ElementData* element = sprite->getElementData();
    TargetItemData* goal = findGoal(gameData, element);
    if (goal) goal->collect(element);
    const float collectDelay = takeCollectDelay(element);
    if (goal) {
        auto* effects = AnimationController::sharedInstance();
        const Vec2 place = sprite->getWorldCenter();
        if (auto* perfume = dynamic_cast<PerfumeData*>(element)) {
            effects->playCollectPerfumeAni(perfume, place, goal, delay);
        } else if (element->getElementType() == kElementNestle) {
            effects->playCollectBirdAni(place, goal, delay);
        } else if (auto* fridge = dynamic_cast<FridgeSprite*>(sprite)) {
            const Vec2 bottle = fridge->getCokePosInWorld(fridge->getFridgeData()->getJustClearIndex() + 1);
            effects->playCollectAni(element->getCollectFrameName(), bottle, goal, collectDelay + delay);
        } else {
            effects->playCollectAni(element->getCollectFrameName(), place, goal, collectDelay + delay);
        }
    }
    checkProgress();
    return goal;
}

bool GameController::checkLipstickBoxCanBeCollected(LipstickBoxSprite* box, float delay) {
    if (!gameData || !gameLayer || !box) return false;
    LipstickBoxData* data = box->getLipstickBoxData();
    const int number = data->getLipstickCount();
    TargetItemData* goal = findGoal(gameData, data);
    if (goal) goal->collect(data);
    const float total = takeCollectDelay(data) + delay;
    if (goal) {
        const Vec2 place = box->getLipstickPosInWorld(number);
        AnimationController::sharedInstance()->playCollectAni(data->getCollectFrameName(), place, goal, total);
        box->playDropAni(number, false, total);
    } else if (!data->getIsClosed()) {
        box->playDropAni(number, true, delay);
    }
    checkProgress();
    return goal;
}

void GameController::checkProgress() {
    if (gameData->getGameStatus() == kGameLastBonus) return;
    if (gameData->isTimeToGoToNext(false)) gameData->setWillMoveTile(true);
    if (gameData->allTargetFinished()) gameData->setWillWin(true);
}

// Belts

void GameController::conveyElements() {
    GamePageLayer* page = getPlayingPage();
    if (!page) return;
    for (const ElementsLayerType type : {kElementsLayerCandy, kElementsLayerWater}) {
        auto* layer = getLayer<ElementLayer>(type);
        if (layer && layer->conveyElements(getTileLayerData())) page->addConveyingLayer(layer);
    }
    gameData->setWillConvey(false);
}

void GameController::elementLayerFinishConvey(ElementLayer* layer) {
    GamePageLayer* page = getPlayingPage();
    if (!page) return;
    page->delConveyingLayer(layer);
    CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
    if (!page->isConveying() && board) board->allConveyFinished();
}

bool GameController::getAllLayerFinishClear() const {
    if (!getPlayingPage()) return false;
    for (const ElementsLayerType type : {kElementsLayerWater, kElementsLayerBottomBoard, kElementsLayerSideBoard, kElementsLayerCloud}) {
        const auto* layer = getLayer<ClearableLayer>(type);
        if (layer && layer->hasClearingElement()) return false;
    }
    return true;
}

bool GameController::getAllLayerFinishConvey() const {
    const GamePageLayer* page = getPlayingPage();
    if (!page) return false;
    for (const auto& entry : page->getAllElementLayer()) {
        if (entry.second->isConveying()) return false;
    }
    return true;
}

// What the scene shows

void GameController::showNomatches(bool withNoMatches) {
    if (gameData && gameLayer) gameLayer->showNomatches(withNoMatches);
}

bool GameController::getIsGuide() const { return gameLayer && gameLayer->getIsGuide(); }

void GameController::shakeTheTiles(int strength, float delay) {
    if (GamePageLayer* page = getPlayingPage()) page->shake(strength, delay);
}

void GameController::showWind() {
    GamePageLayer* page = getPlayingPage();
    if (!page || gameData->getGameStatus() != kGamePlaying) return;
    LevelCfg* level = gameData->getLevelData()->getLevelCfg();
    if (level && level->getContainsWindTile()) page->showWind();
}

void GameController::refreshClearableBoardEnd() {
    if (GamePageLayer* page = getPlayingPage()) page->refreshBoardEndSprite();
}

Vec2 GameController::getTilePos(int row, int col) const {
    const GamePageLayer* page = getPlayingPage();
    return page ? page->getTilesLayer()->getTilePos(row, col) : Vec2();
}
