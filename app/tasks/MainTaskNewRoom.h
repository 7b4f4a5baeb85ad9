#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Shows the player a new room and leads there. This closes the screen, so no other task follows.
class MainTaskNewRoom : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskNewRoom(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskNewRoom, layer, std::move(completed)) {}
    void run() override;
    bool isExitClearAllTasks() override { return true; }
};
