#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/elements/CarSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "board/sprites/ClearableSprite.h"
#include "board/sprites/ElementSpriteCreator.h"
#include "board/sprites/MoveableSprite.h"
#include "engine/sprites/ClippingNode.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/TilePos.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/model/elements/MoveableElementData.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static int getKey(const TileData* tile) { return GameKey::getKey(tile->getRow(), tile->getCol()); }

// Empty cells

void CandyLayer::addTileDataToEmptyVector(TileData* tile) {
    if (!tile || tile->getIsCovered() || tempForbiddenTiles.count(getKey(tile))) return;
    if (isCarComing({tile->getRow(), tile->getCol()})) return;
    tile->setIsDeadTile(false);
    emptyTiles[getKey(tile)] = tile;
}

void CandyLayer::addEmptyTiles() {
    for (const auto& entry : GameController::sharedInstance()->getTileLayerData()->getAllTileDataDic()) {
        TileData* tile = entry.second;
        const Cell cell{tile->getRow(), tile->getCol()};
        const bool isEmpty = !getElementSprite(cell.row, cell.col);
        if (isEmpty && inArea(cell) && tile->getTileType() != kTileNone) addTileDataToEmptyVector(tile);
    }
}

// Fills the empty cells. Pieces that fall straight come before pieces from the side. Cells that become empty meanwhile
// are filled in the next round.
void CandyLayer::checkEmptyTiles() {
    using Tiles = std::map<int, RefPtr<TileData>>;
    const auto countDead = [](const Tiles& tiles) {
        return std::count_if(tiles.begin(), tiles.end(), [](const auto& entry) { return entry.second->getIsDeadTile(); });
    };
    const auto isFilled = [this](const TileData* tile) { return getElementSprite(tile->getRow(), tile->getCol()); };
    const int most = GameController::sharedInstance()->getTileLayerData()->getAllTileDataDic().size();
    std::vector<RefPtr<TileData>> late;
    Tiles open = emptyTiles;
    for (int round = 0; !open.empty() && round <= most; ++round) {
        const Tiles before = emptyTiles;
        const auto dead = countDead(open);
        for (const auto& [key, tile] : open) {
            if (checkAndRepairOneTile(tile, false)) late.push_back(tile);
            else if (isFilled(tile)) emptyTiles.erase(key);
        }
        for (const auto& tile : late) {
            if (!isFilled(tile)) checkAndRepairOneTile(tile, true);
            if (isFilled(tile)) emptyTiles.erase(getKey(tile));
        }
        const bool isSame = countDead(open) == dead;
        open = emptyTiles;
        if (isSame) std::erase_if(open, [&before](const auto& entry) { return before.count(entry.first) > 0; });
    }
}

bool CandyLayer::checkAndRepairOneTile(TileData* tile, bool force) {
    if (!tile || tile->getTileType() == kTileNone || getElementSprite(tile->getRow(), tile->getCol())) return false;
    if (tile->getTileType() == kTileEnter) {
        createNewElement(tile->getRow(), tile->getCol());
        return false;
    }
    const TileData* source = GameController::sharedInstance()->getRepairFromTileData(tile);
    tile->setIsDeadTile(!source);
    if (!source) return false;
    const Vec2 straight = tile->getDirectRepairFrom();
    const bool isStraight = (source->getRow() == static_cast<int>(straight.x) && source->getCol() == static_cast<int>(straight.y))
        || tile->isWindRepairFromOtherTiles(source->getRow(), source->getCol());
    if (!isStraight && !force) return true;
    auto* sprite = dynamic_cast<MoveableSprite*>(getElementSprite(source->getRow(), source->getCol()));
    if (sprite && !sprite->getIsLock() && sprite->getElementData()->getCanMove()) {
        moveElementSpriteTo(sprite, tile->getRow(), tile->getCol());
    }
    return false;
}

// Falls

void CandyLayer::moveElementSpriteTo(MoveableSprite* sprite, int row, int col) {
    const int fromRow = sprite->getRow(), fromCol = sprite->getCol();
    if (sprite == gloveSprite) cancelTheGlove();
    TileData *from = getTile(fromRow, fromCol), *to = getTile(row, col);
    const bool isLeaving = from && from->getTileType() == kTileExit && sprite->getElementData()->getElementType() == kElementDoll;
    if (!from || !to || isLeaving) return;                  // the doll leaves the board here

    TilePos* end = TilePos::create(row, col);
    end->setPosition(getTilePos(row, col));
    end->setIsPortal(from->getExitPortalTileData() == to);
    end->setEnterDirection(to->getOutDirection());
    TilePos* start = TilePos::create(fromRow, fromCol);
    start->setPosition(getTilePos(fromRow, fromCol));
    start->setIsPortal(to->getEnterPortalTileData() == from);
    start->setExitDirection(from->getOutDirection());
    Vector<TilePos*> path;
    path.add(end);
    path.add(start);
    const RefPtr<MoveableSprite> kept(sprite);
    sprite->moveAlongPath(path);
    if (sprite->getRow() != row || sprite->getCol() != col) return;     // the piece can't go now

    repairingSprites.erase(GameKey::getKey(fromRow, fromCol));
    leaveCell(fromRow, fromCol);
    enterElement(sprite);
    addTileDataToEmptyVector(from);
    repairingSprites[GameKey::getKey(row, col)] = sprite;
    sprite->getElementData()->setIsClouded(GameController::sharedInstance()->isClouded(row, col));
    setIsNeedCheck();
    setIsReparing(true);
}

MoveableSprite* CandyLayer::createNewElement(int row, int col) {
    GameController* rules = GameController::sharedInstance();
    TileData* tile = rules->getTileData(row, col);
    auto* sprite = dynamic_cast<MoveableSprite*>(ElementSpriteCreator::createElementSprite(rules->createNewElementDataIn(row, col)));
    if (!sprite || !tile || !newElementClipper) return nullptr;
    bindCallbacks(sprite);
    enterElement(sprite);

    const Vec2 place = getTilePos(row, col), direction = DirectionToVec2::getVec2WithDirection(tile->getOutDirection());
    sprite->setPosition(place - direction * ConstantRes::getTileSize());
    newElementClipper->addChild(sprite);
    newElementClipper->setVisible(true);
    enteringSprites.add(sprite);

    Vector<TilePos*> path;
    for (int i = 0; i < 2; ++i) {
        TilePos* step = TilePos::create(row, col);
        step->setPosition(place);
        step->setEnterDirection(tile->getOutDirection());
        path.add(step);
    }
    sprite->moveAlongPath(path);
    sprite->setVisible(false);                              // hidden until its first step
    sprite->setIsMovingToEnter(true);
    sprite->setDirection(direction);
    sprite->enterFinishCallback = [this](MoveableSprite* entered) { newElementFinishEnter(entered); };
    sprite->setMoveVelocity(tile->getSavedMoveVelocityForEnter());      // a stream of pieces keeps its speed
    tile->setSavedMoveVelocityForEnter(ConstantRes::getElementStartMoveVelocity() * kGameSpeedScale);
    sprite->getElementData()->setIsClouded(rules->isClouded(row, col));
    repairingSprites[GameKey::getKey(row, col)] = sprite;
    setIsNeedCheck();
    return sprite;
}

void CandyLayer::handleRepair(float dt) {
    Vector<MoveableSprite*> arrived;
    const auto falling = repairingSprites;
    for (const auto& entry : falling) {
        MoveableSprite* sprite = entry.second;
        sprite->updateForMoving(dt);
        if (!sprite->getRepairPath().empty()) continue;
        sprite->stopMoveWithoutResetData();
        arrived.add(sprite);
        if (sprite->getElementData()->getElementType() == kElementDoll) unblockCars(sprite->getRow(), sprite->getCol(), true);
    }
    if (getIsReparing()) checkEmptyTiles();                 // pieces that have arrived may fall on at once

    Vector<MoveableSprite*> stopped;
    for (MoveableSprite* sprite : arrived) {
        if (sprite->getElementData()->getElementStatus() != kElementStatusStopped) continue;
        repairingSprites.erase(GameKey::getKey(sprite->getRow(), sprite->getCol()));
        sprite->stopMoveAndResetMoveData();
        stopped.add(sprite);
    }
    for (MoveableSprite* sprite : stopped) {
        checkMatchWhileEndMoveAndChange(sprite);
        const TileData* tile = getTile(sprite->getRow(), sprite->getCol());
        if (!tile || matchCheckSprites.has(sprite) || !sprite->isAtRest()) continue;
        sprite->rebound(-DirectionToVec2::getVec2WithDirection(tile->getOutDirection()));
    }
}

// Cells closed for a while

void CandyLayer::forbiddenTileTemporary(int row, int col, float seconds) {
    TileData* tile = getTile(row, col);
    if (!tile) return;
    RefPtr<TileData>& closed = tempForbiddenTiles[getKey(tile)];
    tile->setTempForbiddenDuration(closed ? std::max(tile->getTempForbiddenDuration(), seconds) : seconds);
    closed = tile;
}

void CandyLayer::handleTempForbidden(float dt) {
    std::vector<RefPtr<TileData>> opened;
    for (const auto& entry : tempForbiddenTiles) {
        const float left = entry.second->getTempForbiddenDuration() - dt;
        entry.second->setTempForbiddenDuration(std::max(left, 0.0f));
        if (left < 0) opened.push_back(entry.second);
    }
    for (const auto& tile : opened) {
        tempForbiddenTiles.erase(getKey(tile));
        if (getElementSprite(tile->getRow(), tile->getCol())) continue;
        addTileDataToEmptyVector(tile);
        setIsReparing(true);
    }
}

// Hits on falling pieces

bool CandyLayer::elementStopRepairIgnoreAnything(ElementSprite* sprite, bool onlyWhenClose) {
    auto* piece = dynamic_cast<MoveableSprite*>(sprite);
    if (!piece || !piece->getIsLock() || piece->getElementData()->getElementStatus() != kElementStatusMoving) return false;
    const Vec2 place = getTilePos(piece->getRow(), piece->getCol());
    if (onlyWhenClose && glm::distance(piece->getPosition(), place) >= ConstantRes::getTileSize() / 2) return false;
    repairingSprites.erase(GameKey::getKey(piece->getRow(), piece->getCol()));
    piece->pauseMoving();
    return true;
}

void CandyLayer::elementResumeRepair(MoveableSprite* sprite) {
    if (!sprite->getIsMovingPaused()) return;
    sprite->setIsMovingPaused(false);
    sprite->getElementData()->setElementStatus(kElementStatusMoving);
    sprite->setIsLock(true);                                // unlocked, it could be sent to another cell as well
    repairingSprites[GameKey::getKey(sprite->getRow(), sprite->getCol())] = sprite;
    setIsReparing(true);
}

// New pieces and portals. A piece that enters the board or a portal is only visible on cells: a stencil hides the rest.

void CandyLayer::initClippingNodeForNewElement() {
    if (newElementClipper) return;
    Node* stencil = Node::create();
    newElementClipper = ClippingNode::create(stencil);
    newElementClipper->setCascadesOpacity(true);
    newElementClipper->setInverted(true);
    newElementClipper->setVisible(false);
    addChild(newElementClipper, 1);
    const auto hide = [&](const Cell& cell) {
        Sprite* cover = SpriteUtil::createWithSpriteFrameName("TileBgLayer/1.png");
        cover->setPosition(getTilePos(cell.row, cell.col));
        stencil->addChild(cover);
    };
    for (const auto& entry : GameController::sharedInstance()->getTileLayerData()->getAllTileDataDic()) {
        const TileData* tile = entry.second;
        const Cell cell{tile->getRow(), tile->getCol()};
        if (tile->getTileType() == kTileEnter) hide(cell.next(tile->getOutDirection(), -1));
        if (tile->getExitPortalTileData()) hide(cell.next(tile->getOutDirection()));
        if (tile->getEnterPortalTileData()) hide(cell.next(tile->getOutDirection(), -1));
    }
}

void CandyLayer::elementBeginPortal(MoveableSprite* sprite, MoveableSprite* mirror) {
    for (MoveableSprite* piece : {sprite, mirror}) {
        if (!piece || !newElementClipper) continue;
        const RefPtr<MoveableSprite> kept(piece);
        piece->detachFromParent();
        newElementClipper->addChild(piece);
        enteringSprites.add(piece);
    }
    if (newElementClipper) newElementClipper->setVisible(true);
}

void CandyLayer::elementEndPortal(MoveableSprite* sprite, MoveableSprite* mirror) {
    if (mirror) {
        const RefPtr<MoveableSprite> kept(mirror);
        mirror->removeFromParent();
        enteringSprites.remove(mirror);
    }
    newElementFinishEnter(sprite);
}

void CandyLayer::newElementFinishEnter(MoveableSprite* sprite) {
    const RefPtr<MoveableSprite> kept(sprite);
    if (sprite->getParent() == newElementClipper) {
        sprite->detachFromParent();
        addChild(sprite, getElementZOrder(sprite));
    }
    enteringSprites.remove(sprite);
    if (enteringSprites.empty() && newElementClipper) newElementClipper->setVisible(false);
}
