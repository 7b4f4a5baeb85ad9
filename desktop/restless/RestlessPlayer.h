#pragma once

#include <random>
#include <string>

#include "desktop/fingers/Fingers.h"
#include "desktop/host/DesktopHost.h"

namespace engine {
class Application;
}
class Diary;

// Plays at random: presses buttons, makes moves, taps and drags anywhere, leaves the game for a while, changes the
// clock. Most of what he does has an effect.
class RestlessPlayer : Fingers {
public:
    RestlessPlayer(engine::Application& app, DesktopHost& host, Diary& diary, uint32_t seed)
        : app(app), host(host), diary(diary), random(seed) {}

    void act();

    // Goes back to a main screen, presses the back key there until the game asks whether to quit, and closes that
    // question. False when he gets stuck on the way.
    bool returnToMainScreen();

    int pick(int low, int high) { return std::uniform_int_distribution(low, high)(random); }

private:
    void tap(const engine::Vec2& point);
    void drag(const engine::Vec2& from, const engine::Vec2& to);
    void pressBack();
    void pressButton();
    void tapAnywhere();
    void dragAnywhere();
    void useTwoFingers();
    void sitStill();
    void move();                                            // makes a move on the board, if there is one
    void leaveForAWhile();
    void changeClock();
    void changeHost();
    bool finishReturn();
    bool advanceGuide(GuideLayer* guide);
    engine::Vec2 pickPoint();
    engine::Vec2 pickButton();                              // in the front dialog or screen; any point without one
    void note(const std::string& act);

    engine::Application& app;
    DesktopHost& host;
    Diary& diary;
    std::mt19937 random;
};
