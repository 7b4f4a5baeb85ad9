#pragma once

#include <functional>
#include <vector>

#include "content/tool/levels/Area.h"

namespace content {

// The part of a board that an ingredient takes. Two ingredients with the same claim are rarely in one level.
// Ingredients are added to a board in the order of their claims.
enum class Claim { Flow, Road, Big, Blocks, Walls, Pieces, Locks, Cover, Floor };

// A kind of obstacle, collectable or board feature that levels are made of.
struct Ingredient {
    const char* name;                                       // the text with the key "Guide.New." + name introduces it
    int from;                                               // the level that introduces it
    Claim claim;
    std::function<bool(Area& area, int strength)> add;      // strength from 1; false when the board has no place for it
    bool isForOneArea = false;                              // only in levels with a single page and area
};

const std::vector<Ingredient>& getIngredients();            // in the order in which they are introduced

}  // namespace content
