#pragma once

#include <string>
#include <vector>

#include "services/config/GameTypes.h"

class GameData;
class LevelData;
class UserData;
enum IAPProductID : int;

// Does what a player does, without screens: its functions change the records in the same steps as the game's screens.
class Player {
public:
    static UserData* data();
    static int coins();
    static int jewels();
    static int lives();

    // All records as text, in the form of their files, but without the store's orders.
    static std::string describe();

    // Does what a main screen does when it opens. Returns the number of purchases that were delivered.
    static int runMainScreenStartup();

    // Start a level, which costs a life. Null when the player has none.
    static GameData* startLevel(int level, const std::vector<BoostID>& boosters = {});
    static GameData* startTreasureLevel();
    static void move(GameData* play);
    static void win(GameData* play, int collectedJewels = 0);
    static void lose(GameData* play);
    static void leave(GameData* play);              // only before the first move

    static int furnish();                           // buys the next slot of the rooms; gives its price, 0 for none
    static void openRoomBox();                      // does nothing before enough is furnished
    static bool claimDailyBonus();
    static bool spinWheel();                        // watches its video first
    static void race();                             // claims a won prize, and joins the next round
    static void buy(IAPProductID product);          // buys, and waits for the store's answer

private:
    static GameData* start(LevelData* level, const std::vector<BoostID>& boosters);
};
