#pragma once

#include <utility>

#include "app/mainscreen/MainTaskBase.h"

// Opens the gift box that the player has earned by furnishing the room.
class MainTaskBuildReward : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskBuildReward(MainLayerBase* layer, Completed completed) : MainTaskBase(kTaskBuildReward, layer, std::move(completed)) {}
    void run() override;
    bool isRewardTask() override { return true; }
};
