#include "desktop/robot/MoveChooser.h"

#include <algorithm>
#include <cstdlib>
#include <utility>

#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/GameController.h"
#include "board/rules/GroupMatchingElements.h"
#include "engine/base/Random.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/elements/Effect.h"

using namespace engine;

// How many of a hundred moves he notices, and by how many percent at most he misjudges what they are worth.
static constexpr int kNoticedMatches = 22, kNoticedSpecials = 40, kMisjudged = 50;

// The worth of having a special piece for later.
static double getStock(EffectType type) {
    switch (type) {
        case kEffectRow:
        case kEffectCol: return 3;
        case kEffectMissile: return 3;
        case kEffectBomb: return 4;
        case kEffectSameColor: return 7;
        default: return 0;
    }
}

MoveChooser::MoveChooser(GameData& game)
    : pieces(game.getCurrentGamePageData()->getElementsLayerData(kElementsLayerCandy)), goals(game) {}

std::optional<MoveChooser::Move> MoveChooser::choose() {
    best.reset();
    bestWorth = 0;
    const GameController* rules = GameController::sharedInstance();
    for (const Cell& cell : goals.getCells()) {
        if (!canBeSwapped(cell)) continue;
        if (getEffect(cell) != kEffectNone) consider({cell, cell});
        for (const Direction side : {kDirectionRight, kDirectionDown}) {
            const Cell next = cell.next(side);
            if (canBeSwapped(next) && !rules->isBoarded(cell.row, cell.col, next.row, next.col)) consider({cell, next});
        }
    }
    return best;
}

void MoveChooser::consider(const Move& move) {
    const bool isSpecial = getEffect(move.from) != kEffectNone || getEffect(move.to) != kEffectNone;
    if (Random::between(1, 100) > (isSpecial ? kNoticedSpecials : kNoticedMatches)) return;
    const double worth = rate(move);
    if (worth <= 0) return;
    const double guess = worth * (100 + Random::between(-kMisjudged, kMisjudged));
    if (best && guess <= bestWorth) return;
    best = move;
    bestWorth = guess;
}

bool MoveChooser::canBeSwapped(const Cell& cell) const {
    const ElementData* piece = pieces->InCurArea(cell.row, cell.col) ? pieces->getElementData(cell.row, cell.col) : nullptr;
    return piece && piece->getElementStatus() == kElementStatusIdle && piece->getCanExchange();
}

EffectType MoveChooser::getEffect(const Cell& cell) const {
    const auto* effect = dynamic_cast<const EffectData*>(pieces->getElementData(cell.row, cell.col));
    return effect && effect->getWrapperLevel() <= 0 ? effect->getEffectType() : kEffectNone;
}

// The worth of a move; 0 for a swap without a match.
double MoveChooser::rate(const Move& move) const {
    const EffectType first = getEffect(move.from), second = getEffect(move.to);
    if (move.from == move.to) return first == kEffectSameColor ? 0 : rateEffect(first, move.from) - getStock(first);
    if (first != kEffectNone && second != kEffectNone) return rateCombination(first, second, move.to);
    if (first == kEffectSameColor || second == kEffectSameColor) {
        const Cell& other = first == kEffectSameColor ? move.to : move.from;
        const int color = pieces->getElementData(other.row, other.col)->getMatchType();
        if (color >= kElementColorRed) return rateColor(color) - getStock(kEffectSameColor);
    }
    double worth = rateSwap(move.from, move.to);
    if (first != kEffectNone) worth += rateEffect(first, move.to) - getStock(first);
    if (second != kEffectNone) worth += rateEffect(second, move.from) - getStock(second);
    return worth;
}

// Makes the move on the board, looks at the matches and takes it back.
double MoveChooser::rateSwap(const Cell& from, const Cell& to) const {
    const auto swap = [&] {
        const RefPtr<ElementData> a = pieces->getElementData(from.row, from.col), b = pieces->getElementData(to.row, to.col);
        const auto put = [this](ElementData* piece, const Cell& cell) {
            piece->setRow(cell.row);
            piece->setCol(cell.col);
            pieces->setElementData(cell.row, cell.col, piece);
        };
        put(a, to);
        put(b, from);
    };
    swap();
    double worth = 0;
    for (const Cell& cell : {from, to}) {
        ElementData* piece = pieces->getElementData(cell.row, cell.col);
        worth += rateMatch(CandyMatchingUtil::checkNormalMatching(pieces, piece, false, false), {from, to});
    }
    swap();
    return worth;
}

double MoveChooser::rateMatch(const GroupMatchingElements* match, const Move& move) const {
    if (!match) return 0;
    const GameController* rules = GameController::sharedInstance();
    double worth = getStock(match->getWillSetCandyEffect()), water = 0;
    bool isWet = false;
    std::vector<Cell> reached;                      // neighbours that the match has already hit
    for (const ElementData* piece : match->getAllNormalElementData()) {
        const Cell cell{piece->getRow(), piece->getCol()};
        worth += cell == move.from || cell == move.to ? goals.rateHitNow(cell) : goals.getHit(cell);
        water += goals.getWater(cell);
        isWet = isWet || rules->isWatered(cell.row, cell.col);
        for (const Direction side : {kDirectionUp, kDirectionDown, kDirectionLeft, kDirectionRight}) {
            const Cell next = cell.next(side);
            if (std::find(reached.begin(), reached.end(), next) != reached.end()) continue;
            if (rules->isNearByClearStopped(cell.row, cell.col, next.row, next.col)) continue;
            reached.push_back(next);
            worth += goals.getHitBeside(next, ElementColor(piece->getMatchType()));
        }
    }
    return worth + (isWet ? water : 0);
}

// Special pieces

static bool isReached(EffectType type, const Cell& from, const Cell& cell) {
    const int down = std::abs(cell.row - from.row), right = std::abs(cell.col - from.col);
    switch (type) {
        case kEffectRow: return down == 0;
        case kEffectCol: return right == 0;
        case kEffectBomb: return std::max(down, right) <= 2 && down + right < 4;
        case kEffectMissile: return down + right < 2;
        default: return false;
    }
}

double MoveChooser::rateEffect(EffectType type, const Cell& from) const {
    const bool isWet = GameController::sharedInstance()->isWatered(from.row, from.col);
    double worth = type == kEffectMissile ? rateBest(kEffectNone) : 0;
    for (const Cell& cell : goals.getCells()) {
        if (isReached(type, from, cell)) worth += goals.getHit(cell) + (isWet ? goals.getWater(cell) : 0);
    }
    return worth;
}

double MoveChooser::rateBest(EffectType type) const {
    double worth = 0;
    for (const Cell& cell : goals.getCells()) {
        worth = std::max(worth, type == kEffectNone ? goals.getHit(cell) : rateEffect(type, cell));
    }
    return worth;
}

double MoveChooser::rateCombination(EffectType first, EffectType second, const Cell& cell) const {
    const auto [low, high] = std::minmax(first, second);
    if (high == kEffectSameColor) {                 // nearly the whole board
        double worth = 0;
        for (const Cell& each : goals.getCells()) worth += goals.getHit(each);
        return worth;
    }
    if (high == kEffectMissile) return low == kEffectMissile ? 3 * rateBest(kEffectNone) : rateBest(low) + rateBest(kEffectNone);
    if (high == kEffectBomb) return 2 * (rateEffect(kEffectBomb, cell) + (low == kEffectBomb ? 0 : rateEffect(low, cell)));
    return rateEffect(kEffectRow, cell) + rateEffect(kEffectCol, cell);
}

double MoveChooser::rateColor(int matchType) const {
    double worth = 0;
    for (const Cell& cell : goals.getCells()) {
        const ElementData* piece = pieces->getElementData(cell.row, cell.col);
        if (!piece || !piece->elementMatched(matchType)) continue;
        worth += goals.getHit(cell);
        for (const Direction side : {kDirectionUp, kDirectionDown, kDirectionLeft, kDirectionRight}) {
            worth += goals.getHitBeside(cell.next(side), ElementColor(matchType));
        }
    }
    return worth;
}
