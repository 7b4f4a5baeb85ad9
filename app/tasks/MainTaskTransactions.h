#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Delivers what was paid for while no screen could show it, one order after another, and tells which purchases failed.
class MainTaskTransactions : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskTransactions(MainLayerBase* layer, Completed completed) : MainTaskDialog(kTaskTransactions, layer, std::move(completed)) {}
    void run() override;

private:
    void dialogDidDismiss(lumaro2d::LMAlertBase* gone) override;
};
