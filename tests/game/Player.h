#pragma once

#include <string>
#include <vector>

#include "services/config/GameTypes.h"

class GameData;
class LevelData;
class UserData;
enum IAPProductID : int;

// What a player does, with the steps that the game's screens take for it.
class Player {
public:
    static UserData* data();
    static int coins();
    static int jewels();
    static int lives();

    // Every record as text, in the form of its file, without the store's orders.
    static std::string describe();

    // Opens a main screen. Gives the number of purchases that it delivered.
    static int enterMainScreen();

    // Null without a life.
    static GameData* startLevel(int level, const std::vector<BoostID>& boosters = {});
    static GameData* startTreasureLevel();
    static void move(GameData* play);
    static void win(GameData* play, int jewelsOnTheWay = 0);
    static void lose(GameData* play);
    static void leave(GameData* play);              // only before the first move

    static int furnish();                           // buys the next slot of the rooms; gives its price, 0 for none
    static void openRoomBox();                      // does nothing before enough is furnished
    static bool claimDailyBonus();
    static bool spinWheel();                        // watches its video first
    static void race();                             // opens and joins what there is, and takes the prize
    static void buy(IAPProductID product);          // buys, and waits for the store's answer

private:
    static GameData* start(LevelData* level, const std::vector<BoostID>& boosters);
};
