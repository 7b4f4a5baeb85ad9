#include <algorithm>
#include <optional>
#include <utility>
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

bool isSameColor(const EffectData* effect) { return effect && effect->getEffectType() == kEffectSameColor; }

bool isMatchKind(HintPriority kind) {
    return kind <= kHintMakesMissile || kind == kHintChargesCar || kind == kHintAnyMatch;
}

// Scans a board once, beginning at a random cell, for a move of the best kind.
class HintSearch {
public:
    // `kinds` begins with the best.
    HintSearch(ElementsLayerData* layer, TilesLayerData* tiles, std::vector<HintPriority> kinds)
        : layer(layer), tiles(tiles), kinds(std::move(kinds)) {}

    HintResult* run() {
        if (!layer || layer->getCurStartRow() >= layer->getCurEndRow()) return result;
        if (layer->getCurStartCol() >= layer->getCurEndCol()) return result;
        const int startRow = Random::between(layer->getCurStartRow(), layer->getCurEndRow() - 1);
        const int startCol = Random::between(layer->getCurStartCol(), layer->getCurEndCol() - 1);
        const auto scanRow = [&](int row) {
            for (int col = startCol + 1; col < layer->getCurEndCol(); ++col) scanCell({row, col});
            for (int col = startCol; col >= layer->getCurStartCol(); --col) scanCell({row, col});
        };
        for (int row = startRow; row >= layer->getCurStartRow(); --row) scanRow(row);
        for (int row = startRow + 1; row < layer->getCurEndRow(); ++row) scanRow(row);
        return result;
    }

private:
    void scanCell(Cell cell) {
        if (kinds.empty()) return;                      // nothing is better than what was found
        ElementData* piece = layer->getElementData(cell.row, cell.col);
        if (!isSwappable(piece)) return;
        const EffectData* effect = getFreeEffect(piece);
        const bool isClearable = dynamic_cast<ClearableElementData*>(piece);
        for (Cell step : kNeighbours) {
            const Cell to = {cell.row + step.row, cell.col + step.col};
            if (!canMoveTo(cell, to)) continue;
            if (effect) trySpecialSwap(effect, cell, to);
            if (isClearable && std::any_of(kinds.begin(), kinds.end(), isMatchKind)) tryMatch(cell, to);
        }
        if (effect && isBetter([](HintPriority kind) { return kind == kHintLoneSpecial; })) {
            setMove(cell, std::nullopt, true);
            addCell(cell);
        }
    }

    // Whether the move is of a better kind than the move found before. If so, the search goes on for even better kinds.
    template <class IsOfKind>
    bool isBetter(IsOfKind isOfKind) {
        const auto found = std::find_if(kinds.begin(), kinds.end(), isOfKind);
        if (found == kinds.end()) return false;
        kinds.erase(found, kinds.end());
        return true;
    }

    bool canMoveTo(Cell from, Cell to) const {
        if (!layer->InCurArea(to.row, to.col)) return false;
        const GameController* rules = GameController::sharedInstance();
        if (const ElementData* piece = layer->getElementData(to.row, to.col)) {
            if (!isSwappable(piece)) return false;
        } else {
            const TileData* tile = tiles ? tiles->getTileData(to.row, to.col) : nullptr;
            if (!tile || tile->getTileType() == kTileNone || tile->getIsCovered()) return false;
            if (rules->isClouded(to.row, to.col)) return false;
        }
        return !rules->isBoarded(from.row, from.col, to.row, to.col);
    }

    void trySpecialSwap(const EffectData* effect, Cell from, Cell to) {
        ElementData* partner = layer->getElementData(to.row, to.col);
        const EffectData* other = getFreeEffect(partner);
        const bool isCandy = dynamic_cast<CandyData*>(partner) && partner->getWrapperLevel() <= 0;
        const bool isFound = isBetter([&](HintPriority kind) {
            switch (kind) {
                case kHintTwoSameColors: return isSameColor(effect) && isSameColor(other);
                case kHintSameColorAndSpecial:
                    return isSameColor(effect) && other && other->getEffectType() != kEffectNone;
                case kHintSameColorAndCandy: return isSameColor(effect) && isCandy;
                case kHintTwoSpecials: return other != nullptr;
                default: return false;
            }
        });
        if (!isFound) return;
        setMove(from, to, true);
        addCell(from);
        addCell(to);
    }

    // Makes the move in the model, looks for a match, and takes the move back.
    void tryMatch(Cell from, Cell to) {
        const RefPtr<ElementData> piece = layer->getElementData(from.row, from.col);
        const RefPtr<ElementData> partner = layer->getElementData(to.row, to.col);
        if (partner && !dynamic_cast<ClearableElementData*>(partner.get())) return;

        put(piece, to);
        put(partner, from);
        const auto* partnerMatch = CandyMatchingUtil::checkNormalMatching(layer, partner, false, false);
        const auto* match = partnerMatch;
        if (!match) match = CandyMatchingUtil::checkNormalMatching(layer, piece, false, false);
        if (match && isBetter([&](HintPriority kind) { return isMatchKind(kind) && isMatchOfKind(match, kind); })) {
            setMove(partnerMatch ? to : from, partnerMatch ? from : to, false);
            addCell(partner ? to : from);
            addCell(partner ? from : to);
            for (ElementData* other : match->getAllNormalElementData()) {
                if (other != piece && other != partner) addCell({other->getRow(), other->getCol()});
            }
        }
        put(piece, from);
        put(partner, to);
    }

    void put(ElementData* piece, Cell cell) {
        if (!piece) return layer->removeElementData(cell.row, cell.col);
        piece->setRow(cell.row);
        piece->setCol(cell.col);
        layer->setElementData(cell.row, cell.col, piece);
    }

    bool isMatchOfKind(const GroupMatchingElements* match, HintPriority kind) const {
        const EffectType effect = match->getWillSetCandyEffect();
        switch (kind) {
            case kHintMakesSameColor: return effect == kEffectSameColor;
            case kHintMakesStripeOrBomb: return effect == kEffectRow || effect == kEffectCol || effect == kEffectBomb;
            case kHintMakesMissile: return effect == kEffectMissile;
            case kHintChargesCar: {
                const auto& pieces = match->getAllNormalElementData();
                return std::any_of(pieces.begin(), pieces.end(), [this](auto* piece) { return chargesCar(piece); });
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

    void setMove(Cell from, std::optional<Cell> to, bool isSpecial) {
        result = HintResult::create();
        result->setStartPos(TilePos::create(from.row, from.col));
        if (to) result->setEndPos(TilePos::create(to->row, to->col));
        result->setIsSpecial(isSpecial);
    }

    void addCell(Cell cell) { result->getAllHintElements().add(TilePos::create(cell.row, cell.col)); }

    ElementsLayerData* layer;
    TilesLayerData* tiles;
    std::vector<HintPriority> kinds;                    // kinds that are better than the move found so far
    HintResult* result = HintResult::create();
};

}  // namespace

HintResult* CandyMatchingUtil::getHintElementDatas(GameData* game, ElementsLayerData* layer, TilesLayerData* tiles) {
    std::vector<HintPriority> kinds = {kHintMakesSameColor, kHintMakesStripeOrBomb,   kHintMakesMissile,
                                       kHintTwoSameColors,  kHintSameColorAndSpecial, kHintSameColorAndCandy,
                                       kHintTwoSpecials,    kHintAnyMatch,            kHintLoneSpecial};
    if (game && game->getCurrentTargetItem(kTargetCar)) {
        kinds.insert(std::find(kinds.begin(), kinds.end(), kHintAnyMatch), kHintChargesCar);
    }
    return HintSearch(layer, tiles, std::move(kinds)).run();
}

HintResult* CandyMatchingUtil::getHintElementDatas(ElementsLayerData* layer, TilesLayerData* tiles,
                                                   HintPriority priority) {
    return HintSearch(layer, tiles, {priority}).run();
}
