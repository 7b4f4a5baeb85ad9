#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/elements/BoardSprite.h"
#include "board/elements/CloudLayer.h"
#include "board/elements/LouversLayer.h"
#include "board/elements/PerfumeLayer.h"
#include "board/elements/WaterLayer.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/ClearableSprite.h"
#include "engine/actions/Actions.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Louvers.h"
#include "level/model/elements/Perfume.h"
#include "level/model/elements/Picnic.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"

using namespace engine;

static void callAfter(Node* node, float delay, const std::function<void()>& function) {
    node->run(Sequence::create({Delay::create(delay), Call::create(function)}));
}

// Hits on a cell

bool GameController::triggerClear(int row, int col, float delay, ClearCause cause, int fromRow, int fromCol) {
    if (!getPlayingPage()) return false;
    bool isTaken = false;
    if (cause != kClearNextToClear && cause != kClearCarAlongRow && cause != kClearCarAlongCol) {
        auto* blinds = getLayer<LouversLayer>(kElementsLayerLouvers);
        const RefPtr<LouversClearResult> result = blinds ? blinds->clear(row, col, delay) : nullptr;
        CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
        if (result && board) {
            board->addClearingLouvers();
            callAfter(board, kLouversTime + delay, [board, result] {
                if (result->getIsClear()) board->uncoveredTiles(result->getClearRow(), result->getClearCol());
                else board->uncoveredNothing();
            });
        }
        isTaken = result || clearCloud(row, col, delay, false, false);
    }
    hitWalls(row, col, delay, cause, fromRow, fromCol);
    return isTaken;
}

void GameController::hitWall(int row, int col, ElementsLayerType layer, float delay) const {
    const auto* walls = getLayer<ElementLayer>(layer);
    auto* wall = walls ? dynamic_cast<BoardSprite*>(walls->getElementSprite(row, col)) : nullptr;
    if (!wall) return;
    wall->getBoardData()->setClearDelay(delay);
    wall->clear();
}

// Hits the cell's walls on the side where the hit comes from. A full-screen clear hits the right and the lower wall.
// Walls between two covered cells aren't hit.
void GameController::hitWalls(int row, int col, float delay, ClearCause cause, int fromRow, int fromCol) const {
    const auto isCovered = [this](int r, int c) {
        const TileData* tile = getTileData(r, c);
        return tile && tile->getIsCovered();
    };
    const auto hitSide = [&](int left) {
        if (!isCovered(row, left) || !isCovered(row, left + 1)) hitWall(row, left, kElementsLayerSideBoard, delay);
    };
    const auto hitBottom = [&](int top) {
        if (!isCovered(top, col) || !isCovered(top + 1, col)) hitWall(top, col, kElementsLayerBottomBoard, delay);
    };
    switch (cause) {
        case kClearRow:
        case kClearCarAlongRow: hitSide(fromCol < col ? col - 1 : col); break;
        case kClearCol:
        case kClearCarAlongCol: hitBottom(fromRow < row ? row - 1 : row); break;
        case kClearBomb:
            hitBottom(fromRow < row ? row - 1 : row);
            hitSide(fromCol < col ? col - 1 : col);
            break;
        case kClearFullScreen:
            hitBottom(row);
            hitSide(col);
            break;
        default: break;
    }
}

void GameController::clearInOtherLayerWhenCandyClear(ElementSprite* sprite) {
    if (!getPlayingPage() || !sprite) return;
    ElementData* element = sprite->getElementData();
    const int row = element->getRow(), col = element->getCol();
    const ElementStatus status = element->getElementStatus();
    if (status != kElementStatusClearing && status != kElementStatusToEffect) return;
    const auto* data = dynamic_cast<ClearableElementData*>(element);
    const float delay = data ? data->getClearDelay() : 0;
    if (element->getCanSpreadWater()) addWaterDirectly(row, col, delay);
    clearFlower(row, col, delay);

    const ClearCause cause = data ? data->getClearCause() : kClearNextToClear;
    const bool hitsWalls = cause == kClearSameColor || cause == kClearMatch || cause == kClearHammer || cause == kClearMissile;
    if (element->getElementType() != kElementCandy || !hitsWalls) return;
    hitWall(row - 1, col, kElementsLayerBottomBoard, delay);
    hitWall(row, col, kElementsLayerBottomBoard, delay);
    hitWall(row, col - 1, kElementsLayerSideBoard, delay);
    hitWall(row, col, kElementsLayerSideBoard, delay);
}

static bool canHoldPieces(const TileData* tile) { return tile && tile->getTileType() != kTileNone; }

void GameController::addWaterDirectly(int row, int col, float delay) {
    const TileData* tile = getTileData(row, col);
    GamePageLayer* page = getPlayingPage();
    if (!page || !canHoldPieces(tile) || tile->getConveyType() != kConveyNone) return;
    if (!page->getElementLayer(kElementsLayerWater)) page->addElementLayer(kElementsLayerWater);
    if (auto* water = getLayer<WaterLayer>(kElementsLayerWater)) water->addWater(row, col, delay);
}

void GameController::clearFlower(int row, int col, float delay) {
    auto* water = getLayer<WaterLayer>(kElementsLayerWater);
    if (water && canHoldPieces(getTileData(row, col))) water->clearFlower(row, col, delay);
}

CloudLayer* GameController::getCloudLayer() const { return getLayer<CloudLayer>(kElementsLayerCloud); }

bool GameController::clearCloud(int row, int col, float delay, bool completely, bool immediately) {
    CloudLayer* clouds = getCloudLayer();
    const ElementStatus status = clouds ? clouds->clearCloud(row, col, delay, completely) : kElementStatusIdle;
    if (status != kElementStatusClearing) return status != kElementStatusIdle;
    CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
    if (board && immediately) board->uncloudedTiles(row, col);
    if (!board || immediately) return true;
    board->addClearingLouvers();                            // the board mustn't settle: the uncovered piece may match
    callAfter(board, kLouversTime + delay, [board, row, col] {
        board->uncoveredNothing();
        board->uncloudedTiles(row, col);
    });
    return true;
}

void GameController::uncoverPicnic(PicnicData* picnic, float delay) {
    CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy);
    if (!board || !picnic) return;
    board->addClearingPicnic();
    callAfter(board, delay, [board, kept = RefPtr<PicnicData>(picnic)] { board->uncoverTilesWithPicnic(kept); });
}

void GameController::checkDuck(int row, int col, float delay) {
    if (CandyLayer* board = getLayer<CandyLayer>(kElementsLayerCandy)) board->checkCollectDuck(row, col, delay);
}

void GameController::checkAndSpreadButter() {
    if (!gameData || !gameData->getButterWillSpread()) return;
    gameData->setButterWillSpread(false);
    if (auto* water = getLayer<WaterLayer>(kElementsLayerWater)) water->spreadButter();
}

void GameController::checkPerfumeCanCollect() {
    if (auto* perfumes = getLayer<PerfumeLayer>(kElementsLayerPerfume)) perfumes->collectPerfume();
}

// What lies on a cell

bool GameController::isNearByClearStopped(int row1, int col1, int row2, int col2) const {
    constexpr int kLowestPassableLevel = 5;
    if (!isNearTile(row1, col1, row2, col2)) return false;
    const ElementsLayerType layer = row1 == row2 ? kElementsLayerSideBoard : kElementsLayerBottomBoard;
    const auto* wall = dynamic_cast<BoardData*>(getElementData(std::min(row1, row2), std::min(col1, col2), layer));
    return wall && wall->getBoardLevel() < kLowestPassableLevel;
}

static bool isKind(const ElementData* element, ElementType type) { return element && element->getElementType() == type; }

bool GameController::isWatered(int row, int col) const { return isKind(getElementData(row, col, kElementsLayerWater), kElementWater); }
bool GameController::hasFlower(int row, int col) const { return isKind(getElementData(row, col, kElementsLayerWater), kElementFlower); }
bool GameController::hasButter(int row, int col) const { return isKind(getElementData(row, col, kElementsLayerWater), kElementButter); }

bool GameController::hasPerfume(int row, int col) const {
    const ElementsLayerData* perfumes = getElementsLayerData(kElementPerfume, false);
    if (!perfumes) return false;
    const auto& all = perfumes->getAllElementDataDic();
    return std::any_of(all.begin(), all.end(), [row, col](const auto& entry) {
        const auto* perfume = dynamic_cast<PerfumeData*>(entry.second);
        return perfume && perfume->isOccupyTile(row, col);
    });
}

bool GameController::isClouded(int row, int col) const {
    const ElementData* cloud = getElementData(row, col, kElementsLayerCloud);
    return isKind(cloud, kElementCloud) && cloud->getElementStatus() != kElementStatusClearing;
}

bool GameController::canBeWatered(int row, int col) const {
    const TileData* tile = getTileData(row, col);
    if (!canHoldPieces(tile) || tile->getConveyType() != kConveyNone) return false;
    const ElementData* piece = getElementData(row, col, kElementsLayerCandy);
    if (!piece) return true;
    switch (piece->getElementType()) {
        case kElementCrystal:
        case kElementDuck:
        case kElementPhonograph:
        case kElementJackBox: return false;
        case kElementCar: return !dynamic_cast<const CarData*>(piece)->getIsEnd();
        default: return true;
    }
}
