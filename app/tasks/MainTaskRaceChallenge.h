#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// The levels just won fly to the race's button.
class MainTaskRaceChallenge : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskRaceChallenge(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskRaceChallenge, layer, std::move(completed)) {}
    void run() override;
    bool isRewardTask() override { return true; }
    float getDelayTimeForRewardTask() override { return rewardDelay; }
    float getDelayTimeForNormalTask() override { return normalDelay; }

private:
    float rewardDelay = 0, normalDelay = 0;         // seconds that its flights need
};
