#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Offers lives to a player who comes back from a level and has none left.
class MainTaskOutOfLives : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskOutOfLives(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskOutOfLives, layer, std::move(completed)) {}
    void run() override;
};
