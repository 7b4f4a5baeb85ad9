#pragma once

#include <functional>
#include <vector>

#include "content/tool/levels/Area.h"

namespace content {

// What an ingredient needs of a board for itself: few levels have two with the same claim. Ingredients are added in this
// order.
enum class Claim { Flow, Road, Big, Blocks, Walls, Pieces, Locks, Cover, Floor };

// A kind of obstacle, collectable or board feature that levels are made of.
struct Ingredient {
    const char* name;                                       // also the end of the key of the text that introduces it
    int from;                                               // the level that introduces it
    Claim claim;
    std::function<bool(Area& area, int strength)> add;      // strength from 1; false when the board has no place for it
    bool isForOneArea = false;                              // only on boards that are played as a whole
};

const std::vector<Ingredient>& getIngredients();            // in the order in which they are introduced

}  // namespace content
