#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// The jewels of the latest levels fly into the piggy bank.
class MainTaskPiggyBank : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskPiggyBank(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskPiggyBank, layer, std::move(completed)) {}
    void run() override;
    bool isRewardTask() override { return true; }
    float getDelayTimeForRewardTask() override { return rewardDelay; }
    float getDelayTimeForNormalTask() override { return normalDelay; }

private:
    float rewardDelay = 0, normalDelay = 0;         // seconds that the next task has to wait
};
