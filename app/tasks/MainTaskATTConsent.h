#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Asks for the tracking permission of another platform; never due here.
class MainTaskATTConsent : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskATTConsent(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskATTConsent, layer, std::move(completed)) {}
    void run() override;
};
