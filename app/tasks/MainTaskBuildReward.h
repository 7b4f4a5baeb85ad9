#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// Opens the box that the room's furniture has earned.
class MainTaskBuildReward : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskBuildReward(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskBuildReward, layer, std::move(completed)) {}
    void run() override;
    bool isRewardTask() override { return true; }
};
