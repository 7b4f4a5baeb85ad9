#pragma once

#include <string>
#include <vector>

namespace lumaro2d {
class LMArray;
class LMDictionary;
}

namespace content {

// A kind of prize (a `RewardType`) and how much of it the player gets.
struct Prize {
    int type, count;
};

// Reads prizes such as "Jewels 100 + Booster_4 1". The names of kinds are those that `RewardCfg` reads, and some more
// in Prizes.cpp. Throws std::runtime_error for an unknown name.
std::vector<Prize> readPrizes(const std::string& text);

// The same prizes in the two forms that the game reads, depending on the section of the configuration.
lumaro2d::LMDictionary* createPrizeCounts(const std::string& text);     // {"2": 100, "41": 1}
lumaro2d::LMArray* createPrizeList(const std::string& text);            // [{"ID": 2, "Num": 100}, {"ID": 41, "Num": 1}]

}  // namespace content
