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
    host.listener = [this](const std::string& call) { hear(call); };
    Fingers::afterFrame = [this] { watch(); };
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
        ledger.accept();
    });
    return stage;
}

// Waits until all requests of the frame are answered. Otherwise the same seed would play differently on a busy machine.
static void waitForAnswers() {
    while (HttpClient::isBusy()) std::this_thread::yield();
}

void RestlessGame::watch() {
    waitForAnswers();
    diary.played += Director::getFrameInterval();
    diary.clock = Clock::now();
    ledger.check();
    if (diary.hasTrouble()) die();
    if (diary.played >= nextLook) lookAround();
}

void RestlessGame::lookAround() {
    constexpr double kPause = 0.3;
    nextLook = diary.played + kPause;
    const std::vector<std::string> before = std::exchange(seen, Fingers::getScreens());
    for (const std::string& name : seen) {
        if (std::find(before.begin(), before.end(), name) == before.end()) diary.meet(name);
    }
}

void RestlessGame::hear(const std::string& hostCall) {
    ledger.hear(hostCall);
    if (callsToLive < 0 || callsToLive-- > 0) return;
    dieInFrame(hostCall);
}

void RestlessGame::dieInFrame(const std::string& moment) {
    diary.wasKilledInFrame = true;
    diary.atDeath = Holdings::read();
    diary.noteAct("killed at " + moment);
    die();
}

// Kills the game while it writes a file. The file is drawn by chance. Each time a file was drawn it becomes less
// likely, so that files which are seldom written get their turn, too.
void RestlessGame::prepareDeathWhileWriting() {
    const auto isEnd = [this](const std::string& name) {
        const std::string death = "(killed while writing " + name + ")";
        if (player.draw(0, 2 + 5 * diary.countVisits(death)) > 0) return false;
        diary.meet(death);
        return true;
    };
    Disk::failWhen(isEnd, [this] { dieInFrame("a file"); });
}

// Null in builds without sanitizers.
extern "C" __attribute__((weak)) int __lsan_do_recoverable_leak_check();

void RestlessGame::die() {
    if (__lsan_do_recoverable_leak_check && __lsan_do_recoverable_leak_check()) diary.complain("Memory has leaked.");
    std::fflush(nullptr);
    _exit(diary.hasTrouble());
}

void RestlessGame::moveOn() {
    UserData* user = DataManager::currentUser();
    user->setUnlockLevel(player.draw(1, kGameTotalLevelNum + 1));
    user->getCoinData()->reward(player.draw(0, 5000), true);
    DataManager::saveDataManager();
    ledger.accept();
}

void RestlessGame::quit() {
    if (!Director::hasEnded()) {
        onBackground();                             // happens as well when the window is closed
        Director::end();
    }
}

// Replaces a screen that was opened alone by the main screen, as it has no way back. A level has its own way there.
void RestlessGame::leaveStage() {
    if (Director::isInTransition() || ledger.expectsVideo()) return;
    if (!Fingers::find<GameLayer>()) Director::setScene(MainScene::mainRoom(kSourceStart, nullptr));
    screen.clear();
}

std::string RestlessGame::describePlace() {
    std::string place;
    for (const std::string& name : Fingers::getScreens()) place += " " + name;
    const auto* main = Fingers::find<MainLayerBase>();
    const MainTaskBase* task = main ? main->getTaskController()->getRunningTask() : nullptr;
    return place + (task ? ", where task " + std::to_string(task->getType()) + " runs" : "");
}

void RestlessGame::play(double seconds, End end) {
    if (!onLaunch()) diary.complain("The game doesn't start.");
    Fingers::wait(2);
    const double start = diary.played;
    while (diary.played < start + seconds && !Director::hasEnded()) {
        player.act();
        if (!screen.empty() && diary.played > start + kSecondsOnStage) leaveStage();
    }
    if (!player.comeHome()) {
        diary.complain("There was no way back from" + describePlace());
        die();
    }
    if (player.draw(1, 4) == 1 && !Director::hasEnded()) {
        moveOn();
        die();
    }
    diary.noteAct("the end");
    if (end == End::Killed) die();
    if (end == End::KilledInFrame) callsToLive = player.draw(0, 20);
    if (end == End::KilledWhileWriting) prepareDeathWhileWriting();
    for (int i = 0; i < 200 && end != End::Quit && !Director::hasEnded(); ++i) player.act();
    quit();
}
