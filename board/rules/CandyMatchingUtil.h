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
    // The match that the piece stands in, autoreleased; null for none. With `markWillClear`, its pieces join no other
    // match from now on.
    static GroupMatchingElements* checkNormalMatching(ElementsLayerData* layer, ElementData* element,
                                                      bool markWillClear, bool acceptMoving);

    // The pieces in a line that match: one side, the piece itself, the other side; each side with the nearest first.
    static engine::Vector<ElementData*> checkRowMatching(ElementsLayerData* layer, ElementData* element,
                                                         bool acceptMoving);
    static engine::Vector<ElementData*> checkColMatching(ElementsLayerData* layer, ElementData* element,
                                                         bool acceptMoving);

    // These append one side only to the list.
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

    // The best kind of move that the player can make; never null, but empty when there is none. Without `game`, moves
    // that charge a car aren't preferred. Among equal moves the choice changes from call to call.
    static HintResult* getHintElementDatas(GameData* game, ElementsLayerData* layer, TilesLayerData* tiles);
    static HintResult* getHintElementDatas(ElementsLayerData* layer, TilesLayerData* tiles, HintPriority priority);
};
