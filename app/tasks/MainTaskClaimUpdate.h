#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Rewards the player who has updated the game.
class MainTaskClaimUpdate : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskClaimUpdate(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskClaimUpdate, layer, std::move(completed)) {}
    void run() override;
};
