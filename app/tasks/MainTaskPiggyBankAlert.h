#pragma once

#include "app/tasks/MainTaskDialog.h"

class PiggyBankOpenAlert;

// Opens the dialog of the piggy bank when the bank is new, can be bought or is full. If the player buys it, the task
// goes on until the pig has been emptied.
class MainTaskPiggyBankAlert : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskPiggyBankAlert(MainLayerBase* layer, Completed completed);
    ~MainTaskPiggyBankAlert() override;

    void run() override;
    void clear() override;

private:
    void follow(PiggyBankOpenAlert* next);

    engine::RefPtr<PiggyBankOpenAlert> opening;
};
