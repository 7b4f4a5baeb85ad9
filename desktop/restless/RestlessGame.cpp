#include "desktop/restless/RestlessGame.h"

#include <algorithm>
#include <cstdio>
#include <thread>
#include <utility>

#include <unistd.h>

#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainScene.h"
#include "app/mainscreen/MainTaskBase.h"
#include "app/mainscreen/MainTaskController.h"
#include "app/startup/SplashLayer.h"
#include "desktop/fingers/Fingers.h"
#include "desktop/restless/Disk.h"
#include "desktop/screens/ScreenList.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/HttpClient.h"
#include "level/scene/GameLayer.h"
#include "services/config/GameConstants.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;

static constexpr double kSecondsOnStage = 20;       // how long a screen that was opened alone stays

RestlessGame::RestlessGame(Diary& diary, std::string screen, int level, uint32_t seed)
    : diary(diary), screen(std::move(screen)), level(level), ledger(diary), player(*this, host, diary, seed) {
    Random::seed(seed);
    host.listener = [this](const std::string& call) { onHostCall(call); };
    Fingers::afterFrame = [this] { onFrameEnd(); };
}

// The records are compared before the first screen opens, which may pay something out at once.
Scene* RestlessGame::createFirstScene() {
    SplashLayer::loadData();
    ledger.compareWithLastRun();
    if (screen.empty()) return SplashLayer::scene(false);

    Scene* stage = Scene::create();
    stage->setEnteredCallback([this, stage] {
        if (level > 0) DataManager::currentUser()->setUnlockLevel(level);
        ScreenList::show(ScreenList::find(screen)->create(), stage);
        DataManager::saveDataManager();
        ledger.acceptHoldings();
    });
    return stage;
}

// Waits until all requests of the frame are answered. Otherwise the same seed would play differently on a busy machine.
static void waitForAnswers() {
    while (HttpClient::isBusy()) std::this_thread::yield();
}

void RestlessGame::onFrameEnd() {
    waitForAnswers();
    diary.played += Director::getFrameInterval();
    diary.clock = Clock::now();
    ledger.check();
    if (diary.hasTrouble()) die();
    if (diary.played >= nextCountTime) countNewScreens();
}

void RestlessGame::countNewScreens() {
    constexpr double kPause = 0.3;
    nextCountTime = diary.played + kPause;
    const std::vector<std::string> before = std::exchange(seen, Fingers::getScreens());
    for (const std::string& name : seen) {
        if (std::find(before.begin(), before.end(), name) == before.end()) diary.countVisit(name);
    }
}

void RestlessGame::onHostCall(const std::string& hostCall) {
    ledger.onHostCall(hostCall);
    if (callsUntilDeath < 0 || callsUntilDeath-- > 0) return;
    dieInFrame(hostCall);
}

void RestlessGame::dieInFrame(const std::string& moment) {
    diary.wasKilledInFrame = true;
    diary.atDeath = Holdings::read();
    diary.logAction("killed at " + moment);
    die();
}

// Kills the game while it writes a file. The file is picked at random. Each time a file was picked it becomes less
// likely, so that files which are seldom written get their turn, too.
void RestlessGame::prepareDeathWhileWriting() {
    const auto isEnd = [this](const std::string& name) {
        const std::string death = "(killed while writing " + name + ")";
        if (player.pick(0, 2 + 5 * diary.getVisitCount(death)) > 0) return false;
        diary.countVisit(death);
        return true;
    };
    Disk::failWhen(isEnd, [this] { dieInFrame("a file"); });
}

// Null in builds without sanitizers.
extern "C" __attribute__((weak)) int __lsan_do_recoverable_leak_check();

void RestlessGame::die() {
    if (__lsan_do_recoverable_leak_check && __lsan_do_recoverable_leak_check()) {
        diary.reportTrouble("Memory has leaked.");
    }
    std::fflush(nullptr);
    _exit(diary.hasTrouble());
}

void RestlessGame::jumpToRandomLevel() {
    UserData* user = DataManager::currentUser();
    user->setUnlockLevel(player.pick(1, kGameTotalLevelNum + 1));
    user->getCoinData()->reward(player.pick(0, 5000), true);
    DataManager::saveDataManager();
    ledger.acceptHoldings();
}

void RestlessGame::quit() {
    if (!Director::hasEnded()) {
        onBackground();                             // happens as well when the window is closed
        Director::end();
    }
}

// Replaces a screen that was opened alone by the main screen, as it has no way back. A level has its own way there.
void RestlessGame::showMainScreen() {
    if (Director::isInTransition() || ledger.expectsVideo()) return;
    if (!Fingers::find<GameLayer>()) Director::setScene(MainScene::mainRoom(kSourceStart, nullptr));
    screen.clear();
}

std::string RestlessGame::describeScreens() {
    std::string place;
    for (const std::string& name : Fingers::getScreens()) place += " " + name;
    const auto* main = Fingers::find<MainLayerBase>();
    const MainTaskBase* task = main ? main->getTaskController()->getRunningTask() : nullptr;
    return place + (task ? ", where task " + std::to_string(task->getType()) + " runs" : "");
}

void RestlessGame::play(double seconds, End end) {
    if (!onLaunch()) diary.reportTrouble("The game doesn't start.");
    Fingers::wait(2);
    const double start = diary.played;
    while (diary.played < start + seconds && !Director::hasEnded()) {
        player.act();
        if (!screen.empty() && diary.played > start + kSecondsOnStage) showMainScreen();
    }
    if (!player.returnToMainScreen()) {
        diary.reportTrouble("There was no way back from" + describeScreens());
        die();
    }
    if (player.pick(1, 4) == 1 && !Director::hasEnded()) {
        jumpToRandomLevel();
        die();
    }
    diary.logAction("the end");
    if (end == End::Killed) die();
    if (end == End::KilledInFrame) callsUntilDeath = player.pick(0, 20);
    if (end == End::KilledWhileWriting) prepareDeathWhileWriting();
    for (int i = 0; i < 200 && end != End::Quit && !Director::hasEnded(); ++i) player.act();
    quit();
}
