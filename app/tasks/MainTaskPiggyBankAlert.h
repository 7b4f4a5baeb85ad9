#pragma once

#include "app/tasks/MainTaskDialog.h"

class PiggyBankOpenAlert;

// Shows the piggy bank when there is something new about it. When the player buys it, the task goes on until the pig
// has been emptied.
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
