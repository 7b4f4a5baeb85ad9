#pragma once

#include <array>
#include <string>

#include "desktop/restless/Holdings.h"

// What is known of a player from one run of the game to the next. All processes started after it was made share it, so
// a killed game has written down everything up to its last moment.
class Diary {
public:
    struct Order {
        char id[64];                                // the store's number
        char product[64];
        bool isDelivered;
    };

    static Diary* create();                         // lives until the last process ends

    void meet(const std::string& screen);
    int countVisits(const std::string& screen) const;
    void noteAct(const std::string& act);
    void complain(const std::string& trouble);      // keeps only the first
    void addOrder(const std::string& product, const std::string& id);

    bool hasTrouble() const { return trouble[0] != 0; }
    std::string describeActs() const;               // the latest acts, in their order

    double clock = 0;                               // the game's time, in seconds since 1970
    double played = 0;                              // seconds
    bool isKnown = false;                           // the game has told what the player owns
    Holdings holdings;                              // after the latest whole frame
    int jewelsReported = 0;                         // what analytics heard of since that frame
    bool wasKilledInFrame = false;
    Holdings atDeath;                               // what the player owned when it was killed
    bool wasClockSet = false;                       // refills since then may be unsaved, and happen again

    struct Visit {
        char screen[64];
        int count;
    };
    std::array<Visit, 400> visits{};
    std::array<Order, 64> orders{};                 // the latest ones
    int orderCount = 0;
    char trouble[1000]{};

private:
    std::array<char[100], 500> acts{};
    int actCount = 0;
};
