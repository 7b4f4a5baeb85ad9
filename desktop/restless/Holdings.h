#pragma once

#include <array>
#include <string>

class Reward;

// What a player owns, as far as it can be counted.
struct Holdings {
    enum Kind : int {
        Coins,
        Jewels,
        Lives,
        Battery,
        Level,
        ScrewLevel,
        Keys,
        Medals,
        PiggyJewels,
        Furniture,                                  // slots bought in all rooms
        DeliveredStyles,                            // furniture styles paid with jewels or a video
        FirstBooster,
        FirstScrewBooster = FirstBooster + 6,
        KindCount = FirstScrewBooster + 4,
    };

    static Holdings read();                         // what the player's records say now
    static std::string getName(int kind);
    static int getKind(const Reward& reward);       // the kind that it adds to; -1 for lives, battery and others

    static bool isPaidByRewards(int kind) { return kind <= Jewels || kind >= FirstBooster; }

    int& operator[](int kind) { return counts[kind]; }
    int operator[](int kind) const { return counts[kind]; }
    bool operator==(const Holdings&) const = default;

    std::array<int, KindCount> counts{};
};
