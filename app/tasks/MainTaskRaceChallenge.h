#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// Shows on the race button what the latest levels have changed: won levels fly to it, or the player has fallen back.
class MainTaskRaceChallenge : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskRaceChallenge(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskRaceChallenge, layer, std::move(completed)) {}
    void run() override;
    bool isRewardTask() override { return true; }
    float getDelayTimeForRewardTask() override { return rewardDelay; }
    float getDelayTimeForNormalTask() override { return normalDelay; }

private:
    float rewardDelay = 0, normalDelay = 0;         // seconds that the next task has to wait
};
