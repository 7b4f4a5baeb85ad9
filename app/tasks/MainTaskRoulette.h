#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Shows the prize wheel while a spin is to be had, once a day.
class MainTaskRoulette : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskRoulette(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskRoulette, layer, std::move(completed)) {}
    void run() override;
};
