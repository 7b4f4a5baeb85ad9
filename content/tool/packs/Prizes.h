#pragma once

#include <string>
#include <vector>

namespace lumaro2d {
class LMArray;
class LMDictionary;
}

namespace content {

// A part of what a product, a box or a day gives.
struct Prize {
    int type, count;
};

// Prizes are written "Jewels 100 + Booster_4 1". Kinds are called as the game calls them; those that it has no name for
// are listed in Prizes.cpp. An unknown one throws std::runtime_error.
std::vector<Prize> readPrizes(const std::string& text);

// The forms that the sections of the configuration want.
lumaro2d::LMDictionary* createPrizeCounts(const std::string& text);     // {"2": 100, "41": 1}
lumaro2d::LMArray* createPrizeList(const std::string& text);            // [{"ID": 2, "Num": 100}, {"ID": 41, "Num": 1}]

}  // namespace content
