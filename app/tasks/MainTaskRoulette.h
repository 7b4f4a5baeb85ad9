#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Shows the prize wheel once a day, if the player can watch a video for a spin.
class MainTaskRoulette : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskRoulette(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskRoulette, layer, std::move(completed)) {}
    void run() override;
};
