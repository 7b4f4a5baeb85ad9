#pragma once

#include <string>
#include <vector>

#include "content/tool/levels/Ingredients.h"

class LevelCfg;

namespace content {

// Which variant of a level to make. The maker can make many boards for a level, and not all of them play well; the
// robot chooses one (see `MovesTable`).
struct Draft {
    int board = 0;                                              // changes the level's random numbers
    int size = 100;                                             // how much there is to do, in percent of the usual

    bool operator==(const Draft&) const = default;
};

struct MadeLevel {
    LevelCfg* cfg;                                              // autoreleased
    // What a tutorial lights: cells with wind, at a wall, or without a plain candy, each alone. A portal is a column with
    // the cells above and below a hole, and the hole between them, where its two ends are drawn.
    std::vector<std::vector<Cell>> special;
};

// Makes the levels of the game from shapes (outlines of boards) and ingredients (obstacles, collectables and features
// of the board). A level depends on its number and draft alone.
class LevelMaker {
public:
    static constexpr int kMaxMoves = 45;
    static int getFewestMoves(int number) { return number < 30 ? 12 : 15; }

    explicit LevelMaker(std::vector<Shape> shapes) : shapes(std::move(shapes)) {}

    MadeLevel make(int number, const Draft& draft) const;       // `cfg` is null when no shape fits its ingredients

    // The ingredient that the level introduces; null when it introduces none.
    static const Ingredient* getNewIngredient(int number);

private:
    const Shape& chooseShape(int number, int page, uint32_t variant) const;

    // `cfg` is null when the ingredients don't fit together.
    MadeLevel tryToMake(int number, const Draft& draft, uint32_t attempt) const;

    std::vector<Shape> shapes;
};

}  // namespace content
