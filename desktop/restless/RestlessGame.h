#pragma once

#include <string>

#include "app/startup/AppDelegate.h"
#include "desktop/host/DesktopHost.h"
#include "desktop/restless/Ledger.h"
#include "desktop/restless/RestlessPlayer.h"

// One run of the game in the hands of a restless player, from its start to its end, however it ends.
class RestlessGame : public AppDelegate {
public:
    enum class End { Quit, Killed, KilledInFrame, KilledWhileWriting };

    // The game begins on this screen of the `ScreenList`; with an empty name it starts as usual. `level` becomes the
    // one that the player has reached, unless it is 0.
    RestlessGame(Diary& diary, std::string screen, int level, uint32_t seed);

    void play(double seconds, End end);

protected:
    engine::Scene* createFirstScene() override;

private:
    void onFrameEnd();                              // called after each frame
    void countNewScreens();                         // those that have opened since the last count
    void onHostCall(const std::string& hostCall);
    void die();                                     // ends like a process that the system kills
    void dieInFrame(const std::string& moment);
    void prepareDeathWhileWriting();
    void showMainScreen();
    static std::string describeScreens();
    void jumpToRandomLevel();                       // continues from a random level, with some more coins
    void quit();

    Diary& diary;
    std::string screen;
    int level;
    DesktopHost host;
    Ledger ledger;
    RestlessPlayer player;
    int callsUntilDeath = -1;                       // host calls until the game is killed; below 0: no call kills it
    double nextCountTime = 0;
    std::vector<std::string> seen;
};
