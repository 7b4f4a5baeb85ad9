#pragma once

#include "app/tasks/MainTaskDialog.h"

class RaceRewardLayer;

// The dialogs of the race, in a chain: the race, its next round, the next level. The task ends when the player closes
// one of them instead of going on.
class MainTaskRaceDialogs : public MainTaskDialog {
public:
    using MainTaskDialog::MainTaskDialog;

protected:
    void showRaceAlert(bool start);
    void joinNextRace();                            // shows its dialog too
    void showLevelBeginAlert();

    virtual void raceAlertDidShowRewards(RaceRewardLayer*) {}
    void dialogDidDismiss(lumaro2d::LMAlertBase* gone) override;
};
