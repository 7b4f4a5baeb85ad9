#include "desktop/restless/RestlessPlayer.h"

#include "app/mainscreen/MainLayerBase.h"
#include "board/candylayer/CandyLayer.h"
#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "desktop/restless/Diary.h"
#include "desktop/restless/Surroundings.h"
#include "dialogs/ExitAlert.h"
#include "engine/base/Clock.h"
#include "engine/platform/InputQueue.h"
#include "engine/scene/Application.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GuideLayer.h"
#include "services/config/GuideStepCfg.h"

using namespace engine;
using lumaro2d::LMAlertBase;

void RestlessPlayer::note(const std::string& act) {
    std::string screens;
    for (const std::string& screen : Surroundings::getScreens()) screens += " " + screen;
    diary.noteAct(std::to_string(static_cast<int>(diary.played)) + " s: " + act + ", on" + screens);
}

static std::string write(const Vec2& point) {
    return std::to_string(static_cast<int>(point.x)) + " " + std::to_string(static_cast<int>(point.y));
}

// Fingers

void RestlessPlayer::tap(const Vec2& point) {
    note("tap " + write(point));
    InputQueue::touch(InputQueue::Phase::Began, 0, point);
    wait(0.05f);
    InputQueue::touch(InputQueue::Phase::Ended, 0, point);
    wait(0.05f);
}

void RestlessPlayer::drag(const Vec2& from, const Vec2& to) {
    note("drag " + write(from) + " " + write(to));
    InputQueue::touch(InputQueue::Phase::Began, 0, from);
    for (const float part : {0.1f, 0.5f, 1.0f}) {
        wait(0.03f);
        InputQueue::touch(InputQueue::Phase::Moved, 0, from + (to - from) * part);
    }
    wait(0.03f);
    const bool isInterrupted = draw(1, 20) == 1;
    InputQueue::touch(isInterrupted ? InputQueue::Phase::Cancelled : InputQueue::Phase::Ended, 0, to);
    wait(0.05f);
}

void RestlessPlayer::pressBack() {
    note("back");
    InputQueue::key(KeyCode::Back, true);
    InputQueue::key(KeyCode::Back, false);
    wait(0.1f);
}

Vec2 RestlessPlayer::drawPoint() {
    const Size window = Director::getWindowSize();
    const int x = draw(0, static_cast<int>(window.width)), y = draw(0, static_cast<int>(window.height));
    return {static_cast<float>(x), static_cast<float>(y)};
}

void RestlessPlayer::tapAnywhere() { tap(drawPoint()); }

void RestlessPlayer::dragAnywhere() { drag(drawPoint(), drawPoint()); }

void RestlessPlayer::useTwoFingers() {
    const std::vector<Vec2> buttons = Surroundings::findButtons();
    const Vec2 first = buttons.empty() ? drawPoint() : buttons[draw(0, static_cast<int>(buttons.size()) - 1)];
    const Vec2 second = buttons.empty() ? drawPoint() : buttons[draw(0, static_cast<int>(buttons.size()) - 1)];
    note("two fingers " + write(first) + " " + write(second));
    InputQueue::touch(InputQueue::Phase::Began, 0, first);
    InputQueue::touch(InputQueue::Phase::Began, 1, second);
    if (draw(0, 1)) wait(0.05f);
    InputQueue::touch(InputQueue::Phase::Ended, 0, first);
    InputQueue::touch(InputQueue::Phase::Ended, 1, second);
    wait(0.05f);
}

void RestlessPlayer::pressButton() {
    const std::vector<Vec2> buttons = Surroundings::findButtons();
    if (buttons.empty()) return tapAnywhere();
    tap(buttons[draw(0, static_cast<int>(buttons.size()) - 1)]);
}

void RestlessPlayer::sitStill() { wait(static_cast<float>(draw(1, 40)) / 10); }

// The board

void RestlessPlayer::move() {
    const GameLayer* level = Surroundings::find<GameLayer>();
    const CandyLayer* board = level ? level->getPlayingCandyLayer() : nullptr;
    if (!board || Surroundings::find<LMAlertBase>()) return pressButton();
    if (auto* guide = Surroundings::find<GuideLayer>()) return follow(guide);
    if (board->getBusyReason()) return wait(0.3f);

    GameData* game = level->getGameData();
    const HintResult* hint = CandyMatchingUtil::getHintElementDatas(game, board->getElementsLayerData(),
                                                                    game->getCurrentGamePageData()->getTilesLayerData());
    if (hint->isEmpty() || !hint->getStartPos()) return wait(0.5f);
    const auto getPlace = [board](const TilePos* cell) {
        return board->toWorld(board->getTilePos(cell->getRow(), cell->getCol()));
    };
    if (hint->getEndPos()) drag(getPlace(hint->getStartPos()), getPlace(hint->getEndPos()));
    else tap(getPlace(hint->getStartPos()));
}

// Does what the tutorial asks for.
void RestlessPlayer::follow(GuideLayer* guide) {
    GuideStepCfg* step = guide->getCurrentStep();
    if (!step) return tapAnywhere();
    const auto getPlace = [guide](const TilePos* cell) {
        return guide->cellWorldPos ? guide->cellWorldPos(GameKey::getKey(cell->getRow(), cell->getCol())) : Vec2(0, 0);
    };
    const auto tapAt = [this](const std::function<Vec2()>& place) { place ? tap(place()) : tapAnywhere(); };
    switch (step->getGuideStepType()) {
        case kGuideSwap: {
            const auto& cells = step->getSwapCandyPos();
            return cells.size() == 2 ? drag(getPlace(cells.at(0)), getPlace(cells.at(1))) : tap(getPlace(cells.at(0)));
        }
        case kGuideChooseBooster: return tapAt([=] { return guide->boosterWorldPos(step->getGuideBoostID()); });
        case kGuideUseBooster: return tap(getPlace(step->getAllLightPosArray().at(0).at(0)));
        case kGuideFirstSlot: return tapAt(guide->firstSlotWorldPos);
        case kGuideCurrentSlot: return tapAt(guide->currentSlotWorldPos);
        case kGuideChooser: return tapAt(guide->chooserWorldPos);
        case kGuideSkin: return tapAt([=] { return guide->skinWorldPos(1); });
        case kGuideStartButton: return tapAt(guide->startButtonWorldPos);
        default: return tapAnywhere();
    }
}

// What happens around the game

void RestlessPlayer::leaveForAWhile() {
    const int seconds = draw(0, 3) ? draw(0, 20) : draw(60, 7200);
    note("to the background for " + std::to_string(seconds) + " s");
    app.onBackground();
    Clock::advance(seconds);
    app.onForeground();
    wait(0.1f);
}

void RestlessPlayer::changeClock() {
    const int hours = draw(-30, 60);
    note("set the clock by " + std::to_string(hours) + " h");
    Clock::freeze(Clock::now() + hours * 3600.0);
    diary.wasClockSet = true;
}

void RestlessPlayer::changeHost() {
    using enum DesktopHost::Purchases;
    host.settings.purchases = draw(0, 1) ? Succeed : draw(0, 1) ? Refused : Pending;
    host.settings.hasVideos = draw(0, 3) > 0;
    host.settings.watchesVideos = draw(0, 3) > 0;
    host.settings.alertButton = draw(0, 1);
    note("another mood");
}

void RestlessPlayer::act() {
    static constexpr std::pair<int, void (RestlessPlayer::*)()> kActs[] = {
        {50, &RestlessPlayer::pressButton},   {60, &RestlessPlayer::move},           {8, &RestlessPlayer::tapAnywhere},
        {6, &RestlessPlayer::dragAnywhere},   {4, &RestlessPlayer::useTwoFingers},   {15, &RestlessPlayer::sitStill},
        {4, &RestlessPlayer::pressBack},      {2, &RestlessPlayer::leaveForAWhile},  {1, &RestlessPlayer::changeClock},
        {2, &RestlessPlayer::changeHost},
    };
    int all = 0;
    for (const auto& [weight, act] : kActs) all += weight;
    int chosen = draw(1, all);
    for (const auto& [weight, act] : kActs) {
        chosen -= weight;
        if (chosen <= 0) return (this->*act)();
    }
}

// The way home

bool RestlessPlayer::isHome() {
    if (!Surroundings::find<MainLayerBase>()) return false;
    if (auto* guide = Surroundings::find<GuideLayer>()) return goesOn(guide);
    if (!Surroundings::find<ExitAlert>()) return false;
    wait(1);
    pressBack();
    wait(1);
    return !Surroundings::find<ExitAlert>();
}

// A new player has to do what the tutorial says; it isn't over before the next level.
bool RestlessPlayer::goesOn(GuideLayer* guide) {
    const int step = std::as_const(*guide).getCurrentStep();
    follow(guide);
    wait(3);
    const GuideLayer* now = Surroundings::find<GuideLayer>();
    return now != guide || now->getCurrentStep() != step;
}

// The back key closes everything but a level, which asks first.
bool RestlessPlayer::comeHome() {
    constexpr double kPatience = 300;
    note("the way home");
    const double start = diary.played;
    while (diary.played < start + kPatience && !Director::hasEnded()) {
        if (isHome()) return true;
        const bool isAsked = Surroundings::find<GameLayer>() && Surroundings::find<LMAlertBase>();
        if (isAsked || draw(1, 5) == 1) pressButton();
        else pressBack();
        wait(1);
    }
    return Director::hasEnded();
}
