#include <algorithm>
#include <utility>

#include "board/candylayer/CandyLayer.h"
#include "board/rules/GameController.h"
#include "board/sprites/CandySprite.h"
#include "board/sprites/EffectSprite.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/base/Random.h"
#include "level/model/data/Booster.h"
#include "level/model/data/GameData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/Effect.h"
#include "level/scene/GameLayer.h"
#include "level/scene/ToolLayer.h"
#include "services/save/DataManager.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"

using namespace engine;

static bool isChance(int percent) { return Random::between(1, 100) <= percent; }

template <class Item>
static Item pick(const std::vector<Item>& items) {
    return items[static_cast<size_t>(Random::between(0, static_cast<int>(items.size()) - 1))];
}

void RobotPlayer::chooseBoosters() {
    for (const BoostID id : {kBoostSpiralCandy, kBoostRainbowCandy, kBoostDoubleButterfly}) {
        PropData* prop = DataManager::currentUser()->getPropData(id);
        prop->addNumber(1);
        if (isChance(25)) game->selectBooster(finishCreate(new Booster(prop), true));
    }
}

bool RobotPlayer::makePlayfulMove() {
    const auto pickType = [] { return EffectType(Random::between(kEffectRow, kEffectSameColor)); };
    const int chance = Random::between(1, 100);
    if (chance <= 12) {
        const EffectType first = pickType();
        return combine(first, pickType());
    }
    if (chance <= 16) return useHammer(kBoostHammer);
    if (chance <= 20) return useHammer(kBoostCrossHammer);
    if (chance <= 28) return swapAnyNeighbours();
    if (chance <= 34) return triggerSpecial();
    if (chance <= 50) return moveWithoutWaiting();
    return move();
}

// Pieces

template <class Piece>
std::vector<Piece*> RobotPlayer::findPieces() const {
    std::vector<Piece*> found;
    const CandyLayer* board = getBoard();
    for (const auto& [key, sprite] : board->getAllElementSprite()) {
        auto* piece = dynamic_cast<Piece*>(sprite);
        const ElementData* data = sprite->getElementData();
        const bool isPlayed = board->getElementsLayerData()->InCurArea(sprite->getRow(), sprite->getCol());
        if (piece && isPlayed && data->getCanExchange() && !data->getIsClouded()) found.push_back(piece);
    }
    return found;
}

EffectSprite* RobotPlayer::findSpecial(EffectType type, const EffectSprite* except) const {
    for (EffectSprite* piece : findPieces<EffectSprite>()) {
        const bool isBare = piece->getElementData()->getWrapperLevel() == 0;
        if (piece != except && isBare && piece->getEffectData()->getEffectType() == type) return piece;
    }
    return nullptr;
}

bool RobotPlayer::areNeighbours(const MoveableSprite* a, const MoveableSprite* b) const {
    return GameController::isNearTile(a->getRow(), a->getCol(), b->getRow(), b->getCol())
        && !GameController::sharedInstance()->isBoarded(a->getRow(), a->getCol(), b->getRow(), b->getCol());
}

// Special pieces

// Has the game put two special pieces anywhere on the board, moves one beside the other with the glove, and swaps them.
bool RobotPlayer::combine(EffectType first, EffectType second) {
    static const std::map<EffectType, PlaceEffectTaskType> kTasks = {
        {kEffectRow, kPlaceRows}, {kEffectCol, kPlaceCols}, {kEffectBomb, kPlaceBombs}, {kEffectMissile, kPlaceMissiles},
        {kEffectSameColor, kPlaceSameColors}};
    if (findPieces<CandySprite>().size() < 4) return move();
    const auto getArea = [this] { return std::pair(getBoard(), getBoard()->getElementsLayerData()->getCurStartRow()); };
    const auto area = getArea();
    for (const EffectType type : {first, second}) getBoard()->addPlaceEffectTask(PlaceEffectTask::create(kTasks.at(type), 1));
    wait(0.1);
    if (!waitForTurn()) return false;
    if (getArea() != area) return true;             // the replaced candies completed the goals of this area

    const RefPtr<EffectSprite> a = findSpecial(first, nullptr), b = findSpecial(second, a);
    if (!a || !b) return reportTrouble("special pieces were not placed");
    if (!areNeighbours(a, b)) {
        std::vector<CandySprite*> places = findPieces<CandySprite>();
        std::erase_if(places, [&](const CandySprite* candy) { return !areNeighbours(a, candy); });
        if (places.empty() || !takeBooster(kBoostGlove)) return move();
        const CandySprite* place = pick(places);
        const Vec2 to = getCellPosition(place->getRow(), place->getCol());
        tap(getCellPosition(b->getRow(), b->getCol()));
        tap(to);
        wait(0.4);
        if (!waitForTurn()) return false;
        const auto canMove = [](const EffectSprite* piece) {
            return piece->getParent() && piece->getElementData()->getCanExchange();
        };
        const bool areReady = getArea() == area && canMove(a) && canMove(b) && areNeighbours(a, b);
        // A match may have set them off, moved them or ended this board.
        if (!areReady) return true;
    }
    return moveTo({a->getRow(), a->getCol()}, {b->getRow(), b->getCol()});
}

bool RobotPlayer::triggerSpecial() {
    const std::vector<EffectSprite*> pieces = findPieces<EffectSprite>();
    if (pieces.empty()) return move();
    const EffectSprite* piece = pick(pieces);
    const Cell cell{piece->getRow(), piece->getCol()};
    return moveTo(cell, cell);
}

// Boosters

bool RobotPlayer::takeBooster(BoostID booster) {
    UserData* user = DataManager::currentUser();
    PropData* prop = user->getPropData(booster);
    if (user->getUnlockLevel() < prop->getUnlockLevel()) return false;
    prop->addNumber(1);
    for (Node* child : scene->getChildren()) {
        auto* tools = dynamic_cast<ToolLayer*>(child);
        if (!tools) continue;
        tools->reloadItemMenu();
        tap(tools->getPropMenuItem(booster));
        wait(0.1);
        return true;
    }
    return false;
}

bool RobotPlayer::useHammer(BoostID booster) {
    const std::vector<MoveableSprite*> pieces = findPieces<MoveableSprite>();
    if (pieces.empty() || !takeBooster(booster)) return move();
    const int before = game->getMoves();
    const MoveableSprite* piece = pick(pieces);
    tap(getCellPosition(piece->getRow(), piece->getCol()));
    wait(0.4);
    return game->getMoves() == before || reportTrouble("a booster cost a move");
}

// Swaps

// Makes a move, and touches more pieces while others still fall and burst. Faults that this causes are found when the
// board is checked before the next move.
bool RobotPlayer::moveWithoutWaiting() {
    if (!move()) return false;
    const int before = game->getMoves();
    for (int i = Random::between(1, 8); i > 0 && getBoard() && !getAlert() && !getGuide(); --i) {
        wait(Random::between(0, 30) / 60.0);
        const std::vector<MoveableSprite*> pieces = getBoard() ? findPieces<MoveableSprite>() : std::vector<MoveableSprite*>();
        if (pieces.empty()) continue;
        const MoveableSprite* piece = pick(pieces);
        const Cell from{piece->getRow(), piece->getCol()};
        const Vec2 start = getCellPosition(from.row, from.col);
        if (isChance(20)) {
            tap(start);
            continue;
        }
        const Cell to = from.next(pick<Direction>({kDirectionUp, kDirectionDown, kDirectionLeft, kDirectionRight}));
        drag(start, getCellPosition(to.row, to.col));
    }
    report.moves += std::max(before - game->getMoves(), 0);
    return true;
}

// Swaps any two neighbours. When both come back to their cells, that must have cost nothing.
bool RobotPlayer::swapAnyNeighbours() {
    const std::vector<CandySprite*> candies = findPieces<CandySprite>();
    if (candies.empty()) return move();
    const RefPtr<CandySprite> a = pick(candies);
    std::vector<CandySprite*> neighbours = candies;
    std::erase_if(neighbours, [&](const CandySprite* candy) { return !areNeighbours(a, candy); });
    if (neighbours.empty()) return move();
    const RefPtr<CandySprite> b = pick(neighbours);

    const Cell first{a->getRow(), a->getCol()}, second{b->getRow(), b->getCol()};
    const int before = game->getMoves();
    drag(getCellPosition(first.row, first.col), getCellPosition(second.row, second.col));
    wait(1);
    const bool isBack = a->getParent() && b->getParent() && Cell{a->getRow(), a->getCol()} == first && Cell{b->getRow(), b->getCol()} == second;
    if (!isBack) ++report.moves;
    const int cost = before - game->getMoves();
    if (cost == (isBack ? 0 : 1) || game->getGameStatus() != kGamePlaying) return true;
    return reportTrouble(std::string(isBack ? "an undone swap" : "a swap") + " cost " + std::to_string(cost));
}
