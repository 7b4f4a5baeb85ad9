#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

class ScrewBoardCfg;

namespace lumaro2d {
class LMDictionary;
}

namespace content {

// Levels of the screw mode from drawn boards.
class ScrewLevels {
public:
    explicit ScrewLevels(const std::string& file);          // throws std::runtime_error

    lumaro2d::LMDictionary* createLevel(int number) const;

private:
    using TextCell = std::pair<int, int>;                   // row and column in the text, not cells of the board

    struct Drawing {
        std::vector<TextCell> empty;                            // holes without a screw
        std::map<std::string, std::vector<TextCell>> planks;    // the holes of each plank, by its name
    };

    static void fillBoard(const Drawing& drawing, bool isMirrored, int color, ScrewBoardCfg* board);

    std::vector<Drawing> drawings;
};

}  // namespace content
