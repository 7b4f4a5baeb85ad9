#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Asks again for the consent to ads that the player has refused.
class MainTaskAdConsent : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskAdConsent(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskAdConsent, layer, std::move(completed)) {}
    void run() override;
};
