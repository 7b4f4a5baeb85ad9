#pragma once

#include <array>
#include <string>

#include "desktop/restless/Holdings.h"

// What is remembered of the restless player from one run of the game to the next. It lies in memory that is shared by
// all processes started after its creation. So nothing is lost when the process of a run is killed.
class Diary {
public:
    struct Order {
        char id[64];                                // the store's number
        char product[64];
        bool isDelivered;
    };

    static Diary* create();                         // lives until the last process ends

    void countVisit(const std::string& screen);
    int getVisitCount(const std::string& screen) const;
    void logAction(const std::string& action);
    void reportTrouble(const std::string& text);    // keeps only the first
    void addOrder(const std::string& product, const std::string& id);

    bool hasTrouble() const { return trouble[0] != 0; }
    std::string describeActions() const;            // the latest ones, in their order

    double clock = 0;                               // the game's time, in seconds since 1970
    double played = 0;                              // seconds of the game's time, in all runs together
    bool isKnown = false;                           // false until `holdings` are those of this player
    Holdings holdings;                              // what the player owned after the latest complete frame
    int jewelsReported = 0;                         // jewels gained since that frame, as reported to analytics
    bool wasKilledInFrame = false;
    Holdings atDeath;                               // what the player owned when the game was killed
    bool wasClockSet = false;                       // the clock was changed, so lives and battery may refill twice

    struct Visit {
        char screen[64];
        int count;
    };
    std::array<Visit, 400> visits{};
    std::array<Order, 64> orders{};                 // the latest ones
    int orderCount = 0;
    char trouble[1000]{};

private:
    std::array<char[100], 500> actions{};
    int actionCount = 0;
};
