#pragma once

#include <string>
#include <vector>

#include "content/tool/levels/LevelMaker.h"
#include "content/tool/levels/MovesTable.h"
#include "engine/base/RefPtr.h"

namespace content {

// All levels of the game. A few are drawn by hand. `LevelMaker` makes the others, with the drafts and limits that
// follow from the robot's games in the table of moves.
class Levels {
public:
    // The folder has the lists of shapes, drawn levels and moves. Throws std::runtime_error that names a broken line.
    explicit Levels(const std::string& folder);
    ~Levels();

    MadeLevel make(int number) const;
    MadeLevel make(int number, const Draft& draft) const;       // with an estimated limit of moves

    bool isHandmade(int number) const;                          // true for levels drawn by hand, which have no drafts
    const MovesTable& getMoves() const { return moves; }

private:
    LevelMaker maker;
    std::vector<engine::RefPtr<LevelCfg>> handmade;
    MovesTable moves;
};

}  // namespace content
