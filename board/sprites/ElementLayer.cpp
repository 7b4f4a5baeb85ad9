#include "board/sprites/ElementLayer.h"

#include <vector>

#include "board/rules/BoardTimes.h"
#include "board/rules/Cell.h"
#include "board/rules/GameController.h"
#include "board/sprites/ElementSpriteCreator.h"
#include "board/sprites/MoveableSprite.h"
#include "engine/actions/Actions.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ElementData.h"

using namespace engine;

ElementLayer::ElementLayer() = default;

ElementLayer::~ElementLayer() = default;

bool ElementLayer::init(ElementsLayerData* data, const Size& size) {
    if (!data || !Layer::init()) return false;
    m_elementsLayerData = data;
    setPositionedByAnchor(true);
    setContentSize(size);
    setCascadesOpacity(true);
    initElementSprite();
    return true;
}

void ElementLayer::initElementSprite() {
    for (const auto& [key, element] : m_elementsLayerData->getAllElementDataDic()) {
        // A large piece is listed at each of its cells, but gets one sprite.
        if (!element || key != GameKey::getKey(element->getRow(), element->getCol())) continue;
        ElementSprite* sprite = ElementSpriteCreator::createElementSprite(element);
        if (!sprite) continue;
        sprite->setPosition(getTilePos(element->getRow(), element->getCol()));
        addChild(sprite);
        m_elementSprites.set(key, sprite);
    }
}

void ElementLayer::refreshLayer() {
    for (const auto& entry : m_elementSprites) entry.second->refreshSprite();
}

void ElementLayer::reinitLayer() {
    removeAllChildren();
    m_elementSprites.clear();
    initElementSprite();
}

// Cells

Vec2 ElementLayer::getTilePos(int row, int col) const {
    const float tile = ConstantRes::getTileSize();
    return {(static_cast<float>(col) + 0.5f) * tile, getContentSize().height - (static_cast<float>(row) + 0.5f) * tile};
}

int ElementLayer::getRow(const Vec2& point) const {
    return static_cast<int>((getContentSize().height - point.y) / ConstantRes::getTileSize());
}

int ElementLayer::getCol(const Vec2& point) const { return static_cast<int>(point.x / ConstantRes::getTileSize()); }

ElementSprite* ElementLayer::getElementSprite(int row, int col) const { return m_elementSprites.at(GameKey::getKey(row, col)); }

void ElementLayer::enterElement(ElementSprite* sprite) {
    const int row = sprite->getRow(), col = sprite->getCol();
    m_elementsLayerData->setElementData(row, col, sprite->getElementData());
    m_elementSprites.set(GameKey::getKey(row, col), sprite);
}

void ElementLayer::leaveCell(int row, int col) {
    m_elementsLayerData->removeElementData(row, col);
    m_elementSprites.remove(GameKey::getKey(row, col));
}

void ElementLayer::removeElement(ElementSprite* sprite) {
    keepForThisFrame(sprite);
    leaveCell(sprite->getRow(), sprite->getCol());
    sprite->removeFromParent();
}

// Belts

namespace {
struct BeltMove {
    ElementSprite* sprite;
    TileData* from;
    TileData* to;
    bool isJump;                                            // from the end of a belt to the beginning of a belt
};

int getKey(const TileData* tile) { return GameKey::getKey(tile->getRow(), tile->getCol()); }

// A piece can't move when the piece on its next cell stays there, or when an earlier move leads to the same cell.
bool isBlocked(const BeltMove& move, const std::vector<BeltMove>& moves, const Map<int, ElementSprite*>& sprites) {
    if (!move.to || move.to->getTileType() == kTileNone) return true;
    const ElementSprite* ahead = sprites.at(getKey(move.to));
    bool isLeft = !ahead;
    for (const BeltMove& other : moves) {
        if (other.sprite == ahead) isLeft = true;
        if (&other < &move && other.to == move.to) return true;
    }
    return !isLeft;
}

std::vector<BeltMove> findBeltMoves(const TilesLayerData& tiles, const ElementsLayerData& area,
                                    const Map<int, ElementSprite*>& sprites) {
    std::vector<BeltMove> moves;
    for (const auto& [key, tile] : tiles.getAllTileDataDic()) {
        ElementSprite* sprite = sprites.at(key);
        const Cell cell{tile->getRow(), tile->getCol()};
        if (!sprite || tile->getConveyType() == kConveyNone || !area.InCurArea(cell.row, cell.col)) continue;
        const bool jumps = tile->getExitConveyTileRow() != -1;
        const Cell next = jumps ? Cell{tile->getExitConveyTileRow(), tile->getExitConveyTileCol()}
                                : cell.next(tile->getConveyDirection());
        moves.push_back({sprite, tile, tiles.getTileData(next.row, next.col), jumps});
    }
    for (size_t i = 0; i < moves.size();) {
        if (isBlocked(moves[i], moves, sprites)) {
            moves.erase(moves.begin() + static_cast<long>(i));
            i = 0;                                          // pieces behind it may be blocked now
        } else {
            ++i;
        }
    }
    return moves;
}
}  // namespace

bool ElementLayer::conveyElements(TilesLayerData* tiles) {
    if (!tiles) return false;
    const std::vector<BeltMove> moves = findBeltMoves(*tiles, *m_elementsLayerData, m_elementSprites);
    for (const BeltMove& move : moves) {
        m_conveyingSprites.add(move.sprite);
        leaveCell(move.from->getRow(), move.from->getCol());        // all pieces leave before the first one arrives
    }
    for (const BeltMove& move : moves) {
        ElementSprite* sprite = move.sprite;
        const Vec2 place = getTilePos(move.to->getRow(), move.to->getCol());
        sprite->setRow(move.to->getRow());
        sprite->setCol(move.to->getCol());
        enterElement(sprite);
        sprite->setIsLock(true);
        sprite->getElementData()->setElementStatus(kElementStatusConveying);
        if (auto* piece = dynamic_cast<MoveableSprite*>(sprite)) piece->stopPushAndBack();
        if (move.isJump) {
            sprite->transferTo(place, move.to->getConveyDirection(), move.from->getConveyDirection());
        }
        TimedAction* action = move.isJump ? static_cast<TimedAction*>(Delay::create(kTransferTime))
                                          : MoveTo::create(kTransferTime, place);
        sprite->run(Sequence::create({action, Call::create([this, sprite] { finishConvey(sprite); })}));
    }
    return !moves.empty();
}

void ElementLayer::finishConvey(ElementSprite* sprite) {
    m_conveyingSprites.remove(sprite);
    sprite->unlock();
    sprite->getElementData()->setElementStatus(kElementStatusIdle);
    if (m_conveyingSprites.empty()) GameController::sharedInstance()->elementLayerFinishConvey(this);
}
