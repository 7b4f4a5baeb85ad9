#pragma once

#include "level/model/elements/ElementTypes.h"

class ElementCfg;
class ElementData;

// Reasons why missiles aim at a piece rather than at a candy even if no goal needs the piece itself.
enum ObstacleTrait : int {
    kNoObstacle = 0,
    kBlocksDolls = 1,                               // stops dolls that would fall through its cell
    kBlocksWater = 2,                               // keeps water out of its cell and protects a flower there
    kBlocksMoves = 4,                               // an obstacle to the player's moves, whatever the goals
    kServesCloths = 8,                              // aimed at if a picnic cloth collects it, even before the last hit
    kObstacle = kBlocksDolls | kBlocksWater | kBlocksMoves | kServesCloths,
};

// How to create the pieces of one kind, and their traits. `ElementCfgCreator` and `ElementDataCreator` use this table.
struct ElementKind {
    ElementCfg* (*createCfg)();                     // null for pinata candies, which no level contains
    ElementData* (*createData)(ElementCfg* cfg);    // null or another kind's configuration gives the defaults
    int traits;                                     // bits of `ObstacleTrait`

    static const ElementKind* find(ElementType type);       // null for a kind that doesn't exist
};
