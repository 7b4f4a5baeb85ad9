#pragma once

#include <string>

#include "app/mainscreen/MainTypes.h"
#include "services/save/rewards/RewardCounts.h"
#include "tests/game/GameTest.h"

// A fixture for events such as races and daily prizes. Tests play them as a player does, from a main screen.
class EventTest : public GameTest {
protected:
    EventTest() : GameTest(0.15, 0.3) { screen = {1280, 720}; }      // a screen that uses the smaller pictures

    // Starts the game for a player who has come to this level. Services answer, and a video is ready.
    void begin(int level, bool hasVideos = true);

    static void enter(engine::Scene* scene);
    static bool isFree();                           // nothing opens by itself any more, no dialog, chest or door waits

    static void pressMainButton(MainButtonTag tag);

    // One step of a player who only wants to get on: taps prizes away, opens the door, closes everything else.
    static void goOn();

    // Closes all that opens by itself, and expects that buttons and the back key answer then.
    static void expectFree(const std::string& when);

    static bool canRead(const std::string& words);

    // `count` returns how much the player has of the rewards that events pay, medals aside. For unlimited kinds it is
    // the second in which they end, or now. `getGain` returns what was won since then, with unlimited kinds in minutes,
    // as in rewards. That is exact if less than half a minute lies between the two calls.
    static RewardCounts count();
    static RewardCounts getGain(const RewardCounts& before);
};
