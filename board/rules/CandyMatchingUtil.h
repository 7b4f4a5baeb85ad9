#pragma once

#include "engine/base/Vector.h"

class ElementData;
class ElementsLayerData;
class GameData;
class GroupMatchingElements;
class HintResult;
class TilesLayerData;

// Kinds of moves, in the order in which hints prefer them.
enum HintPriority : int {
    kHintMakesSameColor = 1,
    kHintMakesStripeOrBomb = 2,
    kHintMakesMissile = 3,
    kHintTwoSameColors = 4,
    kHintSameColorAndSpecial = 5,
    kHintSameColorAndCandy = 6,
    kHintTwoSpecials = 7,
    kHintNothing = 8,               // a search for this finds no move
    kHintChargesCar = 9,
    kHintAnyMatch = 10,
    kHintLoneSpecial = 11,
};

// Finds the matches on the candy layer of a board and the moves that would make one. With `acceptMoving`, pieces that
// still fall count as neighbours.
class CandyMatchingUtil {
public:
    // The match that the piece is part of, autoreleased; null for none. `markWillClear` marks its pieces, so that no
    // other match includes them.
    static GroupMatchingElements* checkNormalMatching(ElementsLayerData* layer, ElementData* element,
                                                      bool markWillClear, bool acceptMoving);

    // The matching pieces in the row or column of `element`: one side, `element` itself, the other side. Each side
    // begins with the piece next to `element`.
    static engine::Vector<ElementData*> checkRowMatching(ElementsLayerData* layer, ElementData* element,
                                                         bool acceptMoving);
    static engine::Vector<ElementData*> checkColMatching(ElementsLayerData* layer, ElementData* element,
                                                         bool acceptMoving);

    // These append the matching pieces of one side to `list`, the nearest first.
    static void checkLeftMatching(ElementsLayerData* layer, ElementData* element, engine::Vector<ElementData*>& list,
                                  bool acceptMoving);
    static void checkRightMatching(ElementsLayerData* layer, ElementData* element, engine::Vector<ElementData*>& list,
                                   bool acceptMoving);
    static void checkTopMatching(ElementsLayerData* layer, ElementData* element, engine::Vector<ElementData*>& list,
                                 bool acceptMoving);
    static void checkBottomMatching(ElementsLayerData* layer, ElementData* element,
                                    engine::Vector<ElementData*>& list, bool acceptMoving);

    // The piece diagonally across from `element` in a square of four matching pieces; null for none.
    static ElementData* checkWillBeMissile(ElementsLayerData* layer, ElementData* element, bool acceptMoving);

    // A random move of the best kind that the player can make; never null, but empty when there is no move. Without
    // `game`, moves that charge a car aren't preferred.
    static HintResult* getHintElementDatas(GameData* game, ElementsLayerData* layer, TilesLayerData* tiles);
    static HintResult* getHintElementDatas(ElementsLayerData* layer, TilesLayerData* tiles, HintPriority priority);
};
