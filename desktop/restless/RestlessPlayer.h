#pragma once

#include <functional>
#include <random>
#include <string>

#include "desktop/host/DesktopHost.h"
#include "engine/base/Geometry.h"

namespace engine {
class Application;
}
class Diary;
class GuideLayer;
class TilePos;

// Somebody who can't sit still: does one thing after another, mostly something that has an effect.
class RestlessPlayer {
public:
    using Wait = std::function<void(float seconds)>;        // plays frames

    RestlessPlayer(engine::Application& app, DesktopHost& host, Diary& diary, uint32_t seed, Wait wait)
        : app(app), host(host), diary(diary), random(seed), wait(std::move(wait)) {}

    void act();

    // Goes back to a main screen as somebody would who wants to quit, and answers there that the game goes on.
    // False: there was no way.
    bool comeHome();

    int draw(int low, int high) { return std::uniform_int_distribution(low, high)(random); }

private:
    void tap(const engine::Vec2& point);
    void drag(const engine::Vec2& from, const engine::Vec2& to);
    void pressBack();
    void pressButton();
    void tapAnywhere();
    void dragAnywhere();
    void useTwoFingers();
    void sitStill();
    void move();                                            // on the board
    void follow(GuideLayer* guide);
    void leaveForAWhile();
    void changeClock();
    void changeHost();
    bool isHome();
    bool goesOn(GuideLayer* guide);
    engine::Vec2 drawPoint();
    void note(const std::string& act);

    engine::Application& app;
    DesktopHost& host;
    Diary& diary;
    std::mt19937 random;
    Wait wait;
};
