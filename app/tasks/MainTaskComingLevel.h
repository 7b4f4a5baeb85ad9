#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Tells that every level is passed. The queue never asks for it.
class MainTaskComingLevel : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskComingLevel(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskComingLevel, layer, std::move(completed)) {}
    void run() override;
};
