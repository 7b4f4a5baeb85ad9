#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Asks a new player, in the first room, to accept the privacy terms.
class MainTaskGDPR : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskGDPR(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskGDPR, layer, std::move(completed)) {}
    void run() override;
};
