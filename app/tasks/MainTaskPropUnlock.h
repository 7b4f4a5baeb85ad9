#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Tells of a booster that the won level has unlocked.
class MainTaskPropUnlock : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskPropUnlock(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskPropUnlock, layer, std::move(completed)) {}
    void run() override;
};
