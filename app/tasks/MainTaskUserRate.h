#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Asks for a rating, with the platform's own dialog if it has one.
class MainTaskUserRate : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskUserRate(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskUserRate, layer, std::move(completed)) {}
    void run() override;

private:
    static void recordShowing();
};
