#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Tells the player that all levels are passed. `MainTaskController` doesn't queue this task.
class MainTaskComingLevel : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskComingLevel(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskComingLevel, layer, std::move(completed)) {}
    void run() override;
};
