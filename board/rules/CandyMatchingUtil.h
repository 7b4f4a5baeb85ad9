#pragma once

#include "engine/base/Vector.h"

class ElementData;
class ElementsLayerData;
class GameData;
class GroupMatchingElements;
class HintResult;
class TilesLayerData;

// Kinds of moves, the best to hint at first.
enum HintPriority : int {
    kHintMakesSameColor = 1,
    kHintMakesStripeOrBomb = 2,
    kHintMakesMissile = 3,
    kHintTwoSameColors = 4,
    kHintSameColorAndSpecial = 5,
    kHintSameColorAndCandy = 6,
    kHintTwoSpecials = 7,
    kHintNothing = 8,               // finds no move
    kHintChargesCar = 9,
    kHintAnyMatch = 10,
    kHintLoneSpecial = 11,
};

// Finds the matches on the candy layer of a board and the moves that would make one. `acceptMoving`: pieces that still
// fall count as neighbours.
class CandyMatchingUtil {
public:
    // The match that the piece stands in, autoreleased; null for none. `markWillClear`: its pieces join no other match
    // from now on.
    static GroupMatchingElements* checkNormalMatching(ElementsLayerData* layer, ElementData* element,
                                                      bool markWillClear, bool acceptMoving);

    // The pieces in a line that match the piece, the nearest first: one side, the piece itself, the other side.
    static engine::Vector<ElementData*> checkRowMatching(ElementsLayerData* layer, ElementData* element,
                                                         bool acceptMoving);
    static engine::Vector<ElementData*> checkColMatching(ElementsLayerData* layer, ElementData* element,
                                                         bool acceptMoving);

    // One side only, appended to the list.
    static void checkLeftMatching(ElementsLayerData* layer, ElementData* element, engine::Vector<ElementData*>& list,
                                  bool acceptMoving);
    static void checkRightMatching(ElementsLayerData* layer, ElementData* element, engine::Vector<ElementData*>& list,
                                   bool acceptMoving);
    static void checkTopMatching(ElementsLayerData* layer, ElementData* element, engine::Vector<ElementData*>& list,
                                 bool acceptMoving);
    static void checkBottomMatching(ElementsLayerData* layer, ElementData* element,
                                    engine::Vector<ElementData*>& list, bool acceptMoving);

    // The opposite corner of a square of four that match; null for none.
    static ElementData* checkWillBeMissile(ElementsLayerData* layer, ElementData* element, bool acceptMoving);

    // A move that the player can make, the best kind there is; never null. Without a play no move is chosen for its
    // cars. Equal moves change from call to call.
    static HintResult* getHintElementDatas(GameData* game, ElementsLayerData* layer, TilesLayerData* tiles);
    static HintResult* getHintElementDatas(ElementsLayerData* layer, TilesLayerData* tiles, HintPriority priority);
};
