#include <algorithm>
#include <cstdlib>
#include <vector>

#include "board/rules/GameController.h"
#include "engine/actions/RotateBy.h"
#include "engine/base/Random.h"
#include "engine/sprites/Sprite.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/SpecialRepairData.h"
#include "level/model/data/TargetItemData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/Board.h"
#include "level/model/elements/Bow.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Champagne.h"
#include "level/model/elements/Doll.h"
#include "level/model/elements/Effect.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/ElementDataCreator.h"
#include "level/model/elements/Firework.h"
#include "level/model/elements/Paint.h"
#include "level/model/elements/Pinata.h"
#include "level/model/elements/RingBox.h"
#include "level/model/elements/Tie.h"
#include "level/model/elements/Tyre.h"
#include "level/scene/GamePageLayer.h"
#include "level/scene/TileSprite.h"
#include "level/scene/TilesLayer.h"

using namespace engine;
using lumaro2d::LMRandom;

// Finding cells and pieces

GamePageData* GameController::getCurrentPage() const { return gameData ? gameData->getCurrentGamePageData() : nullptr; }

TilesLayerData* GameController::getTileLayerData() const {
    const auto* page = getCurrentPage();
    return page ? page->getTilesLayerData() : nullptr;
}

TileData* GameController::getTileData(int row, int col) const {
    const auto* tiles = getTileLayerData();
    return tiles ? tiles->getTileData(row, col) : nullptr;
}

bool GameController::isNearTile(int row1, int col1, int row2, int col2) {
    return std::abs(row1 - row2) + std::abs(col1 - col2) == 1;
}

ElementData* GameController::getElementData(int row, int col, ElementsLayerType type) const {
    const auto* page = getCurrentPage();
    const auto* layer = page ? page->getElementsLayerData(type) : nullptr;
    return layer ? layer->getElementData(row, col) : nullptr;
}

ElementData* GameController::getElementData(int row, int col, ElementType type, bool isSideBoard) const {
    return getElementData(row, col, ElementCfg::getElementLiveLayer(type, isSideBoard));
}

ElementsLayerData* GameController::getElementsLayerData(ElementType type, bool isSideBoard) const {
    const auto* page = getCurrentPage();
    return page ? page->getElementsLayerData(ElementCfg::getElementLiveLayer(type, isSideBoard)) : nullptr;
}

void GameController::setElementData(int row, int col, ElementData* element) {
    if (!element) return;
    const auto* board = dynamic_cast<BoardData*>(element);
    auto* layer = getElementsLayerData(element->getElementType(), board && !board->getIsBot());
    if (layer) layer->setElementData(row, col, element);
}

void GameController::removeElementData(int row, int col, ElementType type, bool isSideBoard) {
    if (auto* layer = getElementsLayerData(type, isSideBoard)) layer->removeElementData(row, col);
}

// What blocks the way between two cells

static bool isLinked(ElementData* piece, int row, int col) {
    if (const auto* tie = dynamic_cast<TieData*>(piece)) return tie->getAllLinkedPos().has(row, col);
    if (const auto* bow = dynamic_cast<BowData*>(piece)) return bow->getAllLinkedPos().has(row, col);
    return false;
}

bool GameController::isBoarded(int row1, int col1, int row2, int col2) const {
    const auto* page = getCurrentPage();
    if (!page) return false;
    const auto hasWall = [page](ElementsLayerType type, int row, int col) {
        const auto* layer = page->getElementsLayerData(type);
        return layer && layer->getElementData(row, col);
    };
    const auto hasRightWall = [&](int row, int col) { return hasWall(kElementsLayerSideBoard, row, col); };
    const auto hasBottomWall = [&](int row, int col) { return hasWall(kElementsLayerBottomBoard, row, col); };

    const int top = std::min(row1, row2);
    const int left = std::min(col1, col2);
    if (isNearTile(row1, col1, row2, col2)) return row1 == row2 ? hasRightWall(row1, left) : hasBottomWall(top, col1);
    if (std::abs(row1 - row2) != 1 || std::abs(col1 - col2) != 1) return false;

    // The two cells are corners of a square. A tie or bow that links the other two corners crosses the way.
    if (isLinked(getElementData(row1, col2, kElementsLayerCandy), row2, col1)
        || isLinked(getElementData(row2, col1, kElementsLayerCandy), row1, col2)) {
        return true;
    }

    // Up to four walls meet in the middle of the square. Two of them block the way when they form a straight line, or a
    // corner around one of the two cells.
    const bool wallInRow1 = hasRightWall(row1, left);
    const bool wallInRow2 = hasRightWall(row2, left);
    const bool wallInCol1 = hasBottomWall(top, col1);
    const bool wallInCol2 = hasBottomWall(top, col2);
    return (wallInRow1 && wallInRow2) || (wallInCol1 && wallInCol2) || (wallInRow1 && wallInCol1)
        || (wallInRow2 && wallInCol2);
}

// Refills

ElementColor GameController::randomCandyColor() const {
    const auto* page = getCurrentPage();
    return page ? page->randomCandyColor() : kElementColorRed;
}

bool GameController::isDollEnough() const {
    const auto* candies = getElementsLayerData(kElementDoll, false);
    if (!candies) return false;
    const auto& pieces = candies->getAllElementDataDic();
    const auto dolls = std::count_if(pieces.begin(), pieces.end(), [](const auto& entry) {
        return entry.second->getElementType() == kElementDoll;
    });
    const auto* target = gameData->getCurrentTargetItem(kTargetDoll);
    return dolls >= (target ? target->getLeftNum() : 0);
}

TileData* GameController::getRepairFromTileData(TileData* tile) const {
    const auto* tiles = getTileLayerData();
    if (!tile || !tiles || (tile->getTileType() != kTileExit && tile->getTileType() != kTileOrdinary)) return nullptr;

    std::vector<TileData*> sources;
    TileData* portal = tile->getEnterPortalTileData();
    if (portal && tiles->InCurArea(portal->getRow(), portal->getCol())) {
        sources.push_back(portal);
    } else {
        const Vec2 from = tile->getDirectRepairFrom();
        TileData* direct = tiles->getTileData(int(from.x), int(from.y));
        if (direct && direct != tile && tiles->InCurArea(direct->getRow(), direct->getCol())
            && direct->getOutDirection() == tile->getOutDirection()) {
            sources.push_back(direct);
        }
    }
    const auto& wind = tile->getWindRepairFromOtherTiles();
    sources.insert(sources.end(), wind.begin(), wind.end());
    std::shuffle(sources.begin(), sources.end(), Random::getGenerator());

    const auto& minor = tile->getMinorRepairFromTiles();
    const auto firstMinor = sources.insert(sources.end(), minor.begin(), minor.end());
    if (LMRandom::randomBool()) std::reverse(firstMinor, sources.end());

    const auto found = std::find_if(sources.begin(), sources.end(), [&](TileData* source) {
        const ElementData* piece = getElementData(source->getRow(), source->getCol(), kElementsLayerCandy);
        if (source->getTileType() == kTileNone || source->getIsCovered()) return false;
        if (piece ? !piece->getCanMove() : source->getIsDeadTile()) return false;
        return !isBoarded(tile->getRow(), tile->getCol(), source->getRow(), source->getCol());
    });
    return found == sources.end() ? nullptr : *found;
}

// New pieces

// Creates an idle piece for the cell of `other`.
template <class Piece>
static Piece* createInPlaceOf(const ElementData* other) {
    Piece* piece = Piece::create(nullptr);
    piece->setRow(other->getRow());
    piece->setCol(other->getCol());
    return piece;
}

static EffectData* createEffect(EffectType type, const ElementData* place) {
    auto* piece = createInPlaceOf<EffectData>(place);
    piece->setEffectType(type);
    return piece;
}

// Creates ice around the candy, which can still be matched.
static RingBoxData* createBarrier(int level, ElementData* candy) {
    auto* barrier = createInPlaceOf<RingBoxData>(candy);
    barrier->setRingBoxLevel(level);
    barrier->setIsBarrier(true);
    barrier->setHasRing(false);
    barrier->setCanExchange(false);
    barrier->setCanClearByNear(false);
    barrier->setCanClearByNearMatch(false);
    barrier->setCanBeMatched(true);
    barrier->setElementInside(candy);
    return barrier;
}

ElementData* GameController::createSpecialPiece(SpecialRepairType type, const SpecialRepairData* repair,
                                                ElementData* candy) const {
    const auto getLevel = [&](int most) { return std::clamp(repair->getRepairLevel(type), 1, most); };
    const int color = repair->getRepairSpecialColors(type);
    switch (type) {
        case kSpecialRepairRow:
        case kSpecialRepairCol:
        case kSpecialRepairBomb:
        case kSpecialRepairMissile:
        case kSpecialRepairSameColor: return createEffect(EffectType(type), candy);
        case kSpecialRepairDoll: return isDollEnough() ? nullptr : createInPlaceOf<DollData>(candy);
        case kSpecialRepairChampagne: return createInPlaceOf<ChampagneData>(candy);
        case kSpecialRepairTyre: {
            auto* tyre = createInPlaceOf<TyreData>(candy);
            tyre->setTyreLevel(getLevel(3));
            return tyre;
        }
        case kSpecialRepairRing: {
            auto* box = createInPlaceOf<RingBoxData>(candy);
            box->setRingBoxLevel(getLevel(5));
            return box;
        }
        case kSpecialRepairBarrier: return createBarrier(getLevel(2), candy);
        case kSpecialRepairPinata: {
            auto* pinata = createInPlaceOf<PinataData>(candy);
            pinata->setPinataLevel(getLevel(3));
            return pinata;
        }
        case kSpecialRepairFirework: {
            auto* firework = createInPlaceOf<FireworkData>(candy);
            firework->setFireworkLevel(getLevel(3));
            const bool isColor = color >= kElementColorRed && color <= kElementColorPurple;
            firework->setElementColor(isColor ? ElementColor(color) : randomCandyColor());
            return firework;
        }
        case kSpecialRepairPaint: {
            auto* bucket = createInPlaceOf<PaintData>(candy);
            bucket->setPaintLevel(getLevel(3));
            const bool isColor = color <= kElementColorPurple;         // a bucket may have no colour until its first hit
            bucket->setElementColor(isColor ? ElementColor(std::max(color, 0)) : randomCandyColor());
            return bucket;
        }
        default: return nullptr;
    }
}

// A doll, special piece or candy that waited outside the area being played is copied. Any other piece is replaced by a
// plain candy.
static ElementData* copyWaitingPiece(ElementData* waiting, ElementData* candy) {
    if (dynamic_cast<DollData*>(waiting)) return createInPlaceOf<DollData>(candy);
    if (const auto* effect = dynamic_cast<EffectData*>(waiting)) return createEffect(effect->getEffectType(), candy);
    if (dynamic_cast<CandyData*>(waiting)) candy->setElementColor(waiting->getElementColor());
    return candy;
}

ElementData* GameController::pickSpecialPiece(SpecialRepairData* repair, ElementData* candy) const {
    const SpecialRepairType type = repair->randomSpecialType(getElementsLayerData(kElementCandy, false));
    ElementData* special = createSpecialPiece(type, repair, candy);
    // A doll that isn't needed yet isn't used up: it comes later.
    if (special || type != kSpecialRepairDoll) repair->consumeOneSpecialRepair(type);
    return special ? special : candy;
}

// The pieces that enter at a cell may have a fixed list of colours, in which `kFixedDoll` stands for a doll.
static ElementData* applyFixedColor(SpecialRepairData* repair, ElementData* piece) {
    constexpr int kFixedDoll = 7;
    int color = 0;
    if (!repair->useFixedColor(color)) return piece;
    if (color == kFixedDoll) return createInPlaceOf<DollData>(piece);
    if (color >= kElementColorRed && color <= kElementColorPurple) piece->setElementColor(ElementColor(color));
    return piece;
}

// Turns the leaf on the mark of a cell where special pieces enter.
void GameController::turnLeaf(int row, int col) const {
    constexpr int kTag = 1001;
    const GamePageLayer* page = getPlayingPage();
    const TileSprite* tile = page ? page->getTilesLayer()->getAllTileSprite().at(GameKey::getKey(row, col)) : nullptr;
    Node* leaf = tile ? tile->getEffectEnterLeafSprite() : nullptr;
    if (leaf && !leaf->findAction(kTag)) leaf->run(RotateBy::create(0.2f, 180))->setTag(kTag);
}

ElementData* GameController::createNewElementDataIn(int row, int col) const {
    const auto* page = getCurrentPage();
    if (!page) return nullptr;
    TileData* tile = getTileData(row, col);
    const bool usesOwnColors = tile && tile->getUseOwnRepairRule() && !tile->getAllCandyColors().empty();

    ElementData* candy = ElementDataCreator::sharedInstance()->createElementData(kElementCandy);
    candy->setRow(row);
    candy->setCol(col);
    candy->setElementStatus(kElementStatusIdle);
    candy->setElementColor(usesOwnColors ? tile->randomCandyColor() : page->randomCandyColor());
    if (gameData->getGameStatus() == kGameLastBonus) {
        candy->setElementColor(ElementColor(LMRandom::randomIntBetween(kElementColorRed, kElementColorPurple)));
        return candy;
    }
    if (!tile || gameData->getWillWin()) return candy;

    auto& waiting = tile->getSavedNewElementDatas();
    if (!waiting.empty()) {
        const RefPtr<MoveableElementData> next = waiting.at(0);
        waiting.removeAt(0);
        return copyWaitingPiece(next, candy);
    }

    const bool isEnter = tile->getTileType() == kTileEnter;
    auto* repair = isEnter ? tile->getSpecialRepairData() : page->getSpecialRepairData();
    if (!repair) return candy;
    ElementData* piece = pickSpecialPiece(repair, candy);
    if (isEnter && piece != candy) turnLeaf(row, col);
    return isEnter ? applyFixedColor(repair, piece) : piece;
}
