#include "app/mainscreen/MainTaskController.h"

#include <algorithm>

#include "app/mainscreen/MainLayerBase.h"
#include "app/mainscreen/MainTaskBase.h"
#include "app/mainscreen/MainTaskFactory.h"
#include "engine/actions/Actions.h"
#include "engine/base/Clock.h"

using namespace engine;

static constexpr MainTaskType kOrder[] = {
    kTaskOpenScenario, kTaskFirstGuide, kTaskSlotGuide, kTaskGDPR, kTaskLevelGuide, kTaskTransactions, kTaskBuildReward,
    kTaskTreasureChallenge, kTaskScenario, kTaskPiggyBank, kTaskRaceChallenge, kTaskNewRoom, kTaskClaimUpdate,
    kTaskUpdate, kTaskDailyBonus, kTaskPropUnlock, kTaskPiggyBankAlert, kTaskSpecialOffer, kTaskUserRate,
    kTaskOutOfLives, kTaskRaceChallengeClaim, kTaskRaceChallengeUnlock, kTaskRoulette, kTaskATTConsent, kTaskAdConsent,
    kTaskDeepLink,
};

MainTaskController::MainTaskController(MainLayerBase* layer) : layer(layer) {}

MainTaskController::~MainTaskController() {
    if (running) running->stop();
}

void MainTaskController::initTasks() {
    waiting.clear();
    pendingDelay = 0;
    pendingSince = 0;
    for (const MainTaskType type : kOrder) {
        if (!MainTaskFactory::checkTaskEnable(type, layer)) continue;
        MainTaskBase* task = MainTaskFactory::newTask(type, layer, [this](MainTaskBase* done) { onTaskCompleted(done); });
        if (task) waiting.add(task);
    }
}

void MainTaskController::runTasks(float delay) {
    if (waiting.empty()) {
        const auto allDone = allDoneCallback;
        if (!running && allDone) allDone();
        return;
    }
    if (running) return;
    running = waiting.at(0);
    waiting.removeAt(0);
    const RefPtr<MainTaskBase> task(running);
    if (delay <= 0 || !layer) return task->run();
    layer->run(Sequence::create({Delay::create(delay), Call::create([task] { task->run(); })}));
}

void MainTaskController::onTaskCompleted(MainTaskBase* task) {
    if (!task || task != running) return;
    const RefPtr<MainTaskBase> finished(task);
    if (finished->isExitClearAllTasks()) waiting.clear();
    const float delay = waiting.empty() ? 0 : getNextDelay(finished);
    running = nullptr;
    keepForThisFrame(finished);                     // it is still in one of its own functions
    runTasks(delay);
}

float MainTaskController::getNextDelay(MainTaskBase* finished) {
    const double now = Clock::now();
    const auto getLeft = [&] {                      // the player may have set the clock back
        return std::clamp(pendingDelay - static_cast<float>(now - pendingSince), 0.0f, pendingDelay);
    };
    const float asked = finished->getDelayTimeForNormalTask();
    if (pendingDelay == 0 || getLeft() < asked) {
        pendingDelay = asked;
        pendingSince = now;
    }
    MainTaskBase* next = waiting.at(0);
    if (next->isEmpty()) return 0;
    return next->isRewardTask() ? finished->getDelayTimeForRewardTask() : getLeft();
}

bool MainTaskController::hasWaitingTask(MainTaskType type) const {
    return std::any_of(waiting.begin(), waiting.end(), [type](MainTaskBase* task) { return task->getType() == type; });
}
