#pragma once

#include <functional>
#include <set>
#include <string>

#include "desktop/fingers/Fingers.h"

namespace lumaro2d {
class LMAlertBase;
}
class BuildMainLayer;
class GameLayer;
class GuideLayer;

// Plays the game like a new player: follows the tutorials, presses the buttons of dialogs, buys furniture as soon as
// there are coins, and lets `RobotPlayer` play the levels.
class Newcomer : Fingers {
public:
    // Called with the name of each screen, dialog, level, tutorial step or line of the story that he sees for the first
    // time.
    std::function<void(const std::string& what)> onNews;

    // False when he gets stuck; a line on stderr says where.
    bool playUntilLevel(int level);

private:
    bool playOn(int level);
    void reportIfNew(const std::string& what);
    bool playLevel(GameLayer* level);
    void followGuide(GuideLayer* guide);
    void answer(lumaro2d::LMAlertBase* dialog);     // presses the largest button not tried yet
    void readStoryLine();
    void playInRoom(BuildMainLayer* room);
    static bool buySlot(BuildMainLayer* room);      // false with too few coins or nothing left to buy

    std::set<std::string> seen;
    int storyLines = 0;
    const void* lastDialog = nullptr;
    // What he tried on `lastDialog`: the indices of the buttons that he pressed, and from 100 on taps in the middle.
    std::set<size_t> tried;
};
