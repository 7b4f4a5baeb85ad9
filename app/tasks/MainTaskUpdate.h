#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Tells of a new version: once for each, or once in each run when all levels are passed.
class MainTaskUpdate : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskUpdate(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskUpdate, layer, std::move(completed)) {}
    void run() override;
};
