#pragma once

#include <string>
#include <vector>

#include "content/tool/levels/Ingredients.h"

class LevelCfg;

namespace content {

// Many boards fit what a level is made of, and not all play well. A draft says which one it is and how much is to do.
struct Draft {
    int board = 0;
    int size = 100;                                             // how much there is to do, in percent of the usual

    bool operator==(const Draft&) const = default;
};

struct MadeLevel {
    LevelCfg* cfg;                                              // autoreleased
    std::vector<Cell> special;                                  // where more than a candy lies, or a wall stands
};

// Makes the levels of the game from shapes and ingredients. A level depends on its number and draft alone.
class LevelMaker {
public:
    static constexpr int kMostMoves = 45;
    static int getFewestMoves(int number) { return number < 30 ? 12 : 15; }

    explicit LevelMaker(std::vector<Shape> shapes) : shapes(std::move(shapes)) {}

    MadeLevel make(int number, const Draft& draft) const;       // `cfg` is null when no shape fits what it is made of

    // What the level shows for the first time; null for nothing new.
    static const Ingredient* getNews(int number);

private:
    const Shape& chooseShape(int number, int page, uint32_t attempt) const;

    // `cfg` is null when the ingredients don't fit together.
    MadeLevel tryToMake(int number, const Draft& draft, uint32_t attempt) const;

    std::vector<Shape> shapes;
};

}  // namespace content
