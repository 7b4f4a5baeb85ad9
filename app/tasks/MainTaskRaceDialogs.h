#pragma once

#include "app/tasks/MainTaskDialog.h"

class RaceRewardLayer;

// The chain of dialogs that leads a racer on: the race, its next round, the level that comes next. It ends wherever the
// player closes a dialog instead of going on.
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
