#pragma once

#include <optional>
#include <vector>

#include "board/rules/Cell.h"
#include "desktop/robot/GoalMap.h"
#include "level/model/elements/EffectType.h"

class EffectData;
class ElementsLayerData;
class GameData;
class GroupMatchingElements;

// Chooses moves as a middling player does who wants to win: what helps the goals most, as far as he sees and guesses it.
// He likes special pieces, overlooks moves, and knows nothing of the pieces to come.
class MoveChooser {
public:
    struct Move {
        Cell from, to;                                      // the same cell twice for a tap on a special piece
    };

    explicit MoveChooser(GameData& game);

    std::optional<Move> choose();                           // nothing when he sees no move

private:
    void consider(const Move& move);
    double rate(const Move& move) const;
    double rateSwap(const Cell& from, const Cell& to) const;
    double rateMatch(const GroupMatchingElements* match, const Move& move) const;
    double rateEffect(EffectType type, const Cell& cell) const;
    double rateCombination(EffectType first, EffectType second, const Cell& cell) const;
    double rateColor(int matchType) const;
    double rateBest(EffectType type) const;                 // the worth of `type` that a rocket takes to the best cell
    bool canBeSwapped(const Cell& cell) const;
    EffectType getEffect(const Cell& cell) const;

    ElementsLayerData* pieces;
    GoalMap goals;
    std::optional<Move> best;
    double bestWorth = 0;                                   // what `best` seems to be worth
};
