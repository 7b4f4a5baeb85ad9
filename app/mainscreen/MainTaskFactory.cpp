#include "app/mainscreen/MainTaskFactory.h"

#include <iterator>

#include "app/tasks/MainTaskATTConsent.h"
#include "app/tasks/MainTaskAdConsent.h"
#include "app/tasks/MainTaskBuildReward.h"
#include "app/tasks/MainTaskClaimUpdate.h"
#include "app/tasks/MainTaskComingLevel.h"
#include "app/tasks/MainTaskDailyBonus.h"
#include "app/tasks/MainTaskDeepLink.h"
#include "app/tasks/MainTaskGDPR.h"
#include "app/tasks/MainTaskGuide.h"
#include "app/tasks/MainTaskNewRoom.h"
#include "app/tasks/MainTaskOutOfLives.h"
#include "app/tasks/MainTaskPiggyBank.h"
#include "app/tasks/MainTaskPiggyBankAlert.h"
#include "app/tasks/MainTaskPropUnlock.h"
#include "app/tasks/MainTaskRaceChallenge.h"
#include "app/tasks/MainTaskRaceChallengeClaim.h"
#include "app/tasks/MainTaskRaceChallengeUnlock.h"
#include "app/tasks/MainTaskRoulette.h"
#include "app/tasks/MainTaskScenario.h"
#include "app/tasks/MainTaskSpecialOffer.h"
#include "app/tasks/MainTaskTransactions.h"
#include "app/tasks/MainTaskTreasureChallenge.h"
#include "app/tasks/MainTaskUpdate.h"
#include "app/tasks/MainTaskUserRate.h"
#include "engine/base/RefPtr.h"

using namespace engine;

namespace {
using Completed = MainTaskBase::Completed;

template <class Task>
MainTaskBase* create(MainTaskType, MainLayerBase* layer, const Completed& completed) {
    return finishCreate(new Task(layer, completed), true);
}

// For classes that serve several types.
template <class Task>
MainTaskBase* createTyped(MainTaskType type, MainLayerBase* layer, const Completed& completed) {
    return finishCreate(new Task(type, layer, completed), true);
}

struct Kind {
    bool (*isDue)(MainLayerBase*);
    MainTaskBase* (*create)(MainTaskType, MainLayerBase*, const Completed&);
};

// In the order of `MainTaskType`.
constexpr Kind kKinds[] = {
    {MainTaskGuide::checkTaskEnable, createTyped<MainTaskGuide>},
    {MainTaskGuide::checkTaskEnable, createTyped<MainTaskGuide>},
    {MainTaskGuide::checkTaskEnable, createTyped<MainTaskGuide>},
    {MainTaskTransactions::checkTaskEnable, create<MainTaskTransactions>},
    {MainTaskNewRoom::checkTaskEnable, create<MainTaskNewRoom>},
    {MainTaskBuildReward::checkTaskEnable, create<MainTaskBuildReward>},
    {MainTaskOutOfLives::checkTaskEnable, create<MainTaskOutOfLives>},
    {MainTaskUserRate::checkTaskEnable, create<MainTaskUserRate>},
    {MainTaskGDPR::checkTaskEnable, create<MainTaskGDPR>},
    {MainTaskPropUnlock::checkTaskEnable, create<MainTaskPropUnlock>},
    {MainTaskComingLevel::checkTaskEnable, create<MainTaskComingLevel>},
    {MainTaskScenario::checkTaskEnable, createTyped<MainTaskScenario>},
    {MainTaskScenario::checkTaskEnable, createTyped<MainTaskScenario>},
    {MainTaskRoulette::checkTaskEnable, create<MainTaskRoulette>},
    {MainTaskDailyBonus::checkTaskEnable, create<MainTaskDailyBonus>},
    {MainTaskUpdate::checkTaskEnable, create<MainTaskUpdate>},
    {MainTaskClaimUpdate::checkTaskEnable, create<MainTaskClaimUpdate>},
    {MainTaskTreasureChallenge::checkTaskEnable, create<MainTaskTreasureChallenge>},
    {MainTaskAdConsent::checkTaskEnable, create<MainTaskAdConsent>},
    {MainTaskATTConsent::checkTaskEnable, create<MainTaskATTConsent>},
    {MainTaskSpecialOffer::checkTaskEnable, create<MainTaskSpecialOffer>},
    {MainTaskPiggyBank::checkTaskEnable, create<MainTaskPiggyBank>},
    {MainTaskPiggyBankAlert::checkTaskEnable, create<MainTaskPiggyBankAlert>},
    {MainTaskDeepLink::checkTaskEnable, create<MainTaskDeepLink>},
    {MainTaskRaceChallenge::checkTaskEnable, create<MainTaskRaceChallenge>},
    {MainTaskRaceChallengeClaim::checkTaskEnable, create<MainTaskRaceChallengeClaim>},
    {MainTaskRaceChallengeUnlock::checkTaskEnable, create<MainTaskRaceChallengeUnlock>},
};

const Kind* findKind(MainTaskType type) {
    return type >= 0 && type < static_cast<int>(std::size(kKinds)) ? &kKinds[type] : nullptr;
}
}  // namespace

bool MainTaskFactory::checkTaskEnable(MainTaskType type, MainLayerBase* layer) {
    const Kind* kind = findKind(type);
    return kind && kind->isDue(layer);
}

MainTaskBase* MainTaskFactory::newTask(MainTaskType type, MainLayerBase* layer, const Completed& completed) {
    const Kind* kind = findKind(type);
    return kind ? kind->create(type, layer, completed) : nullptr;
}
