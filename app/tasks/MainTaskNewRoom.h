#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Leads to a room that has opened. Nothing else follows: the screen goes.
class MainTaskNewRoom : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskNewRoom(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskNewRoom, layer, std::move(completed)) {}
    void run() override;
    bool isExitClearAllTasks() override { return true; }
};
