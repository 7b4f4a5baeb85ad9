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

    // The screen of the `ScreenList` comes first; empty: what the player would see. Level 0: the
    // one that he has come to.
    RestlessGame(Diary& diary, std::string screen, int level, uint32_t seed);

    void play(double seconds, End end);

protected:
    engine::Scene* createFirstScene() override;

private:
    void watch();                                   // after each frame
    void lookAround();
    void hear(const std::string& hostCall);
    void die();                                     // as a process that the system ends
    void dieInFrame(const std::string& moment);
    void prepareDeathWhileWriting();
    void leaveStage();
    static std::string describePlace();
    void moveOn();                                  // the player gets to another place of the game
    void quit();

    Diary& diary;
    std::string screen;
    int level;
    DesktopHost host;
    Ledger ledger;
    RestlessPlayer player;
    int callsToLive = -1;                           // of the host; below 0 it isn't that which kills
    double nextLook = 0;
    std::vector<std::string> seen;
};
