#pragma once

#include <string>
#include <vector>

#include "content/tool/levels/Ingredients.h"

class LevelCfg;

namespace content {

struct MadeLevel {
    LevelCfg* cfg;                                              // autoreleased
    std::vector<Cell> special;                                  // where more than a candy lies, or a wall stands
};

// Makes the levels of the game from shapes and ingredients. A level depends on its number alone.
class LevelMaker {
public:
    static constexpr int kFewestMoves = 12;
    static constexpr int kMostMoves = 50;

    explicit LevelMaker(std::vector<Shape> shapes) : shapes(std::move(shapes)) {}

    MadeLevel make(int number) const;

    // What the level shows for the first time; null for nothing new.
    static const Ingredient* getNews(int number);

private:
    MadeLevel tryToMake(int number, uint32_t attempt) const;    // fails when the ingredients don't fit together

    std::vector<Shape> shapes;
};

}  // namespace content
