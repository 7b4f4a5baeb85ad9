#pragma once

#include "app/mainscreen/MainTaskBase.h"

// The first tutorials: the start button, the first piece of furniture, and the start button once more.
class MainTaskGuide : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);      // the same for all three
    using MainTaskBase::MainTaskBase;

    void run() override;
    bool isExitClearAllTasks() override;            // the first tutorial ends in a level
    void complete() override;

    // Called by the room when the dialog that starts a level has closed, which ends the third tutorial.
    virtual void onMainLayerLevelBeginDidDismiss();

private:
    GuideID chooseGuide() const;

    bool waitsForLevelDialog = false;
};
