#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Tells of a new version, once for each version. When all levels are passed, it does so after every start of the game.
class MainTaskUpdate : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskUpdate(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskUpdate, layer, std::move(completed)) {}
    void run() override;
};
