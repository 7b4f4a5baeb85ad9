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

// Plays the game as it leads a new player: does what tutorials point at, presses what a dialog offers, furnishes as
// soon as there are coins, and leaves the levels to the robot.
class Newcomer : Fingers {
public:
    // Called with each thing that he has not seen before.
    std::function<void(const std::string& what)> onNews;

    // False when he gets stuck; a line on stderr says where.
    bool playUntilLevel(int level);

private:
    bool playOn(int level);
    void see(const std::string& what);
    bool playLevel(GameLayer* level);
    void followGuide(GuideLayer* guide);
    void answer(lumaro2d::LMAlertBase* dialog);     // presses the largest button not tried yet
    void hearStory();
    void goOnInRoom(BuildMainLayer* room);
    static bool buySlot(BuildMainLayer* room);      // false with too few coins or nothing left to buy

    std::set<std::string> seen;
    int storyLines = 0;
    const void* lastDialog = nullptr;
    std::set<size_t> tried;                         // indices of that dialog's buttons
};
