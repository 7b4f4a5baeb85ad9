#include "desktop/restless/RestlessPlayer.h"

#include "app/mainscreen/MainLayerBase.h"
#include "board/candylayer/CandyLayer.h"
#include "desktop/restless/Diary.h"
#include "dialogs/ExitAlert.h"
#include "engine/base/Clock.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Application.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"

using namespace engine;
using lumaro2d::LMAlertBase;

void RestlessPlayer::note(const std::string& act) {
    std::string screens;
    for (const std::string& screen : getScreens()) screens += " " + screen;
    diary.logAction(std::to_string(static_cast<int>(diary.played)) + " s: " + act + ", on" + screens);
}

static std::string write(const Vec2& point) {
    return std::to_string(static_cast<int>(point.x)) + " " + std::to_string(static_cast<int>(point.y));
}

// Fingers

void RestlessPlayer::tap(const Vec2& point) {
    note("tap " + write(point));
    Fingers::tap(point);
}

void RestlessPlayer::drag(const Vec2& from, const Vec2& to) {
    note("drag " + write(from) + " " + write(to));
    Fingers::drag(from, to, pick(1, 20) == 1);
}

void RestlessPlayer::pressBack() {
    note("back");
    Fingers::pressBack();
}

Vec2 RestlessPlayer::pickPoint() {
    const Size window = Director::getWindowSize();
    const int x = pick(0, static_cast<int>(window.width)), y = pick(0, static_cast<int>(window.height));
    return {static_cast<float>(x), static_cast<float>(y)};
}

Vec2 RestlessPlayer::pickButton() {
    Node* dialog = find<LMAlertBase>();
    const std::vector<MenuItem*> buttons = dialog ? findButtons(dialog) : findButtons();
    return buttons.empty() ? pickPoint() : getMiddle(buttons[pick(0, static_cast<int>(buttons.size()) - 1)]);
}

void RestlessPlayer::tapAnywhere() { tap(pickPoint()); }

void RestlessPlayer::dragAnywhere() { drag(pickPoint(), pickPoint()); }

void RestlessPlayer::useTwoFingers() {
    const Vec2 first = pickButton(), second = pickButton();
    note("two fingers " + write(first) + " " + write(second));
    InputQueue::touch(InputQueue::Phase::Began, 0, first);
    InputQueue::touch(InputQueue::Phase::Began, 1, second);
    if (pick(0, 1)) wait(0.05);
    InputQueue::touch(InputQueue::Phase::Ended, 0, first);
    InputQueue::touch(InputQueue::Phase::Ended, 1, second);
    wait(0.05);
}

void RestlessPlayer::pressButton() { tap(pickButton()); }

void RestlessPlayer::sitStill() { wait(pick(1, 40) / 10.0); }

// The board

void RestlessPlayer::move() {
    const GameLayer* level = find<GameLayer>();
    const CandyLayer* board = level ? level->getPlayingCandyLayer() : nullptr;
    if (!board || find<LMAlertBase>()) return pressButton();
    if (auto* guide = find<GuideLayer>()) {
        note("what the tutorial asks for");
        return follow(guide);
    }
    if (board->getBusyReason()) return wait(0.3);

    const std::vector<Vec2> places = findMove(level);
    if (places.empty()) wait(0.5);
    else if (places.size() == 1) tap(places[0]);
    else drag(places[0], places[1]);
}

// Changes from outside the game

void RestlessPlayer::leaveForAWhile() {
    const int seconds = pick(0, 3) ? pick(0, 20) : pick(60, 7200);
    note("to the background for " + std::to_string(seconds) + " s");
    app.onBackground();
    Clock::advance(seconds);
    app.onForeground();
    wait(0.1);
}

void RestlessPlayer::changeClock() {
    const int hours = pick(-30, 60);
    note("set the clock by " + std::to_string(hours) + " h");
    Clock::freeze(Clock::now() + hours * 3600.0);
    diary.wasClockSet = true;
}

void RestlessPlayer::changeHost() {
    using enum DesktopHost::Purchases;
    DesktopHost::Settings& settings = host.settings;
    settings.purchases = pick(0, 1) ? Succeed : pick(0, 1) ? Refused : Pending;
    settings.hasVideos = pick(0, 3) > 0;
    settings.watchesVideos = pick(0, 3) > 0;
    settings.alertButton = pick(0, 1);
    static const std::string kPurchases[] = {"succeed", "are refused", "stay pending"};     // in the enum's order
    const std::string videos = settings.watchesVideos ? "are watched" : "are left early";
    note("now purchases " + kPurchases[static_cast<int>(settings.purchases)] + ", videos "
         + (settings.hasVideos ? videos : "are missing") + ", alerts get button " + std::to_string(settings.alertButton));
}

void RestlessPlayer::act() {
    static constexpr std::pair<int, void (RestlessPlayer::*)()> kActions[] = {
        {50, &RestlessPlayer::pressButton},   {60, &RestlessPlayer::move},           {8, &RestlessPlayer::tapAnywhere},
        {6, &RestlessPlayer::dragAnywhere},   {4, &RestlessPlayer::useTwoFingers},   {15, &RestlessPlayer::sitStill},
        {4, &RestlessPlayer::pressBack},      {2, &RestlessPlayer::leaveForAWhile},  {1, &RestlessPlayer::changeClock},
        {2, &RestlessPlayer::changeHost},
    };
    int all = 0;
    for (const auto& [weight, act] : kActions) all += weight;
    int chosen = pick(1, all);
    for (const auto& [weight, act] : kActions) {
        chosen -= weight;
        if (chosen <= 0) return (this->*act)();
    }
}

// Back to a main screen

bool RestlessPlayer::finishReturn() {
    if (!find<MainLayerBase>()) return false;
    if (auto* guide = find<GuideLayer>()) return advanceGuide(guide);
    if (!find<ExitAlert>()) return false;
    wait(1);
    pressBack();
    wait(1);
    return !find<ExitAlert>();
}

// A tutorial on the main screen may lead on to the next level. The way home then counts as found when the tutorial
// takes its next step.
bool RestlessPlayer::advanceGuide(GuideLayer* guide) {
    const int step = std::as_const(*guide).getCurrentStep();
    follow(guide);
    wait(3);
    const GuideLayer* now = find<GuideLayer>();
    return now != guide || now->getCurrentStep() != step;
}

// The back key closes everything but a level, which asks first.
bool RestlessPlayer::returnToMainScreen() {
    constexpr double kPatience = 300;
    note("the way home");
    const double start = diary.played;
    while (diary.played < start + kPatience && !Director::hasEnded()) {
        if (finishReturn()) return true;
        const bool isAsked = find<GameLayer>() && find<LMAlertBase>();
        if (isAsked || pick(1, 5) == 1) pressButton();
        else pressBack();
        wait(1);
    }
    return Director::hasEnded();
}
