#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Shows the daily bonus, once a day.
class MainTaskDailyBonus : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskDailyBonus(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskDailyBonus, layer, std::move(completed)) {}
    void run() override;
};
