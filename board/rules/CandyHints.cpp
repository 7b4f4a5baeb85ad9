#include <algorithm>
#include <optional>
#include <vector>

#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "board/rules/HintResult.h"
#include "engine/base/Random.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Effect.h"

using namespace engine;

namespace {

struct Cell {
    int row, col;
};

constexpr Cell kNeighbours[] = {{-1, 0}, {1, 0}, {0, 1}, {0, -1}};      // above, below, right, left

bool isSwappable(const ElementData* piece) {
    return piece && piece->getElementStatus() == kElementStatusIdle && piece->getCanExchange();
}

// The special piece when no wrapper holds it, else null.
EffectData* getFreeEffect(ElementData* piece) {
    return piece && piece->getElementType() == kElementEffect && piece->getWrapperLevel() <= 0
        ? dynamic_cast<EffectData*>(piece) : nullptr;
}

bool isSameColorEffect(const EffectData* effect) { return effect && effect->getEffectType() == kEffectSameColor; }

// Looks through a board for one kind of move, from a random cell on.
class HintSearch {
public:
    HintSearch(ElementsLayerData* layer, TilesLayerData* tiles, HintPriority priority)
        : layer(layer), tiles(tiles), priority(priority) {}

    HintResult* run() {
        if (!layer || layer->getCurStartRow() >= layer->getCurEndRow() || layer->getCurStartCol() >= layer->getCurEndCol()) {
            return result;
        }
        const int startRow = Random::between(layer->getCurStartRow(), layer->getCurEndRow() - 1);
        const int startCol = Random::between(layer->getCurStartCol(), layer->getCurEndCol() - 1);
        const auto scanRow = [&](int row) {
            for (int col = startCol + 1; col < layer->getCurEndCol(); ++col) if (findMove({row, col})) return true;
            for (int col = startCol; col >= layer->getCurStartCol(); --col) if (findMove({row, col})) return true;
            return false;
        };
        for (int row = startRow; row >= layer->getCurStartRow(); --row) if (scanRow(row)) return result;
        for (int row = startRow + 1; row < layer->getCurEndRow(); ++row) if (scanRow(row)) return result;
        return result;
    }

private:
    bool findMove(Cell cell) {
        ElementData* piece = layer->getElementData(cell.row, cell.col);
        if (!isSwappable(piece)) return false;
        switch (priority) {
            case kHintMakesSameColor:
            case kHintMakesStripeOrBomb:
            case kHintMakesMissile:
            case kHintChargesCar:
            case kHintAnyMatch: return findMatch(cell, piece);
            case kHintLoneSpecial: return getFreeEffect(piece) && setSpecialMove(cell, std::nullopt);
            default: return findSpecialSwap(cell, piece);
        }
    }

    bool canMoveTo(Cell from, Cell to) const {
        if (!layer->InCurArea(to.row, to.col)) return false;
        if (const ElementData* piece = layer->getElementData(to.row, to.col)) {
            if (!isSwappable(piece)) return false;
        } else {
            const TileData* tile = tiles ? tiles->getTileData(to.row, to.col) : nullptr;
            if (!tile || tile->getTileType() == kTileNone || tile->getIsCovered()) return false;
        }
        return !GameController::sharedInstance()->isBoarded(from.row, from.col, to.row, to.col);
    }

    // ---------- special pieces

    bool findSpecialSwap(Cell cell, ElementData* piece) {
        const EffectData* effect = getFreeEffect(piece);
        if (!effect || (priority != kHintTwoSpecials && !isSameColorEffect(effect))) return false;
        for (Cell step : kNeighbours) {
            const Cell to = {cell.row + step.row, cell.col + step.col};
            if (isSpecialPartner(layer->getElementData(to.row, to.col)) && canMoveTo(cell, to)) return setSpecialMove(cell, to);
        }
        return false;
    }

    bool isSpecialPartner(ElementData* partner) const {
        const EffectData* effect = getFreeEffect(partner);
        switch (priority) {
            case kHintTwoSameColors: return isSameColorEffect(effect);
            case kHintSameColorAndSpecial: return effect && effect->getEffectType() != kEffectNone;
            case kHintSameColorAndCandy: return dynamic_cast<CandyData*>(partner) && partner->getWrapperLevel() <= 0;
            case kHintTwoSpecials: return effect;
            default: return false;
        }
    }

    bool setSpecialMove(Cell from, std::optional<Cell> to) {
        setMove(from, to);
        addCell(from);
        if (to) addCell(*to);
        result->setIsSpecial(true);
        return true;
    }

    // ---------- matches

    bool findMatch(Cell cell, ElementData* piece) {
        if (!dynamic_cast<ClearableElementData*>(piece)) return false;
        return std::any_of(std::begin(kNeighbours), std::end(kNeighbours), [&](Cell step) {
            const Cell to = {cell.row + step.row, cell.col + step.col};
            return canMoveTo(cell, to) && tryMove(cell, to);
        });
    }

    // Makes the move on the board itself, looks at the match that comes of it and takes the move back.
    bool tryMove(Cell from, Cell to) {
        const RefPtr<ElementData> piece = layer->getElementData(from.row, from.col);
        const RefPtr<ElementData> partner = layer->getElementData(to.row, to.col);
        if (partner && !dynamic_cast<ClearableElementData*>(partner.get())) return false;

        put(piece, to);
        put(partner, from);
        const auto* partnerMatch = CandyMatchingUtil::checkNormalMatching(layer, partner, false, false);
        const auto* match = partnerMatch ? partnerMatch : CandyMatchingUtil::checkNormalMatching(layer, piece, false, false);
        const bool isFound = match && isWanted(match);
        if (isFound) {
            setMove(partnerMatch ? to : from, partnerMatch ? from : to);
            addCell(partner ? to : from);
            addCell(partner ? from : to);
            for (ElementData* other : match->getAllNormalElementData()) {
                if (other != piece && other != partner) addCell({other->getRow(), other->getCol()});
            }
        }
        put(piece, from);
        put(partner, to);
        return isFound;
    }

    void put(ElementData* piece, Cell cell) {
        if (!piece) return layer->removeElementData(cell.row, cell.col);
        piece->setRow(cell.row);
        piece->setCol(cell.col);
        layer->setElementData(cell.row, cell.col, piece);
    }

    bool isWanted(const GroupMatchingElements* match) const {
        const EffectType effect = match->getWillSetCandyEffect();
        switch (priority) {
            case kHintMakesSameColor: return effect == kEffectSameColor;
            case kHintMakesStripeOrBomb: return effect == kEffectRow || effect == kEffectCol || effect == kEffectBomb;
            case kHintMakesMissile: return effect == kEffectMissile;
            case kHintChargesCar: {
                const auto& pieces = match->getAllNormalElementData();
                return std::any_of(pieces.begin(), pieces.end(), [this](ElementData* each) { return chargesCar(each); });
            }
            default: return true;
        }
    }

    bool chargesCar(ElementData* piece) const {
        if (!dynamic_cast<CandyData*>(piece) || piece->getLockLevel() >= 1) return false;
        return std::any_of(std::begin(kNeighbours), std::end(kNeighbours), [&](Cell step) {
            const auto* car = dynamic_cast<CarData*>(
                layer->getElementData(piece->getRow() + step.row, piece->getCol() + step.col));
            return car && !car->getIsEnd();
        });
    }

    // ---------- the result

    void setMove(Cell from, std::optional<Cell> to) {
        result->setStartPos(TilePos::create(from.row, from.col));
        if (to) result->setEndPos(TilePos::create(to->row, to->col));
    }

    void addCell(Cell cell) { result->getAllHintElements().add(TilePos::create(cell.row, cell.col)); }

    ElementsLayerData* layer;
    TilesLayerData* tiles;
    HintPriority priority;
    HintResult* result = HintResult::create();
};

}  // namespace

HintResult* CandyMatchingUtil::getHintElementDatas(GameData* game, ElementsLayerData* layer, TilesLayerData* tiles) {
    HintResult* result = nullptr;
    for (int priority = kHintMakesSameColor; priority <= kHintLoneSpecial; ++priority) {
        if (priority == kHintChargesCar && !(game && game->getCurrentTargetItem(kTargetCar))) continue;
        result = getHintElementDatas(layer, tiles, HintPriority(priority));
        if (!result->isEmpty()) break;
    }
    return result;
}

HintResult* CandyMatchingUtil::getHintElementDatas(ElementsLayerData* layer, TilesLayerData* tiles,
                                                   HintPriority priority) {
    return HintSearch(layer, tiles, priority).run();
}
