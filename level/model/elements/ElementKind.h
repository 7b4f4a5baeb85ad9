#pragma once

#include "level/model/elements/ElementTypes.h"

class ElementCfg;
class ElementData;

// Why missiles prefer a piece to a candy, also where its own goal isn't wanted.
enum ObstacleTrait : int {
    kNoObstacle = 0,
    kBlocksDolls = 1,                               // dolls would fall on through its cell
    kBlocksWater = 2,                               // its cell can't be watered, nor its flower reached
    kBlocksMoves = 4,                               // counts as an obstacle in every level
    kServesCloths = 8,                              // each hit helps a picnic cloth that wants it, not only the last
    kObstacle = kBlocksDolls | kBlocksWater | kBlocksMoves | kServesCloths,
};

// What the rules know of one kind; both factories read the same table.
struct ElementKind {
    ElementCfg* (*createCfg)();                     // null for the kind without codes
    ElementData* (*createData)(ElementCfg* cfg);    // the kind's defaults for null or another kind's configuration
    int traits;                                     // bits of `ObstacleTrait`

    static const ElementKind* find(ElementType type);       // null for a kind that doesn't exist
};
