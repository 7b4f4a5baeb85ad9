#pragma once

#include "app/mainscreen/MainTaskBase.h"

// The first tutorials: the start button, the first piece of furniture, and the start button once more.
class MainTaskGuide : public MainTaskBase {
public:
    static bool checkTaskEnable(MainLayerBase* layer);      // the same for all three
    using MainTaskBase::MainTaskBase;

    void run() override;
    bool isExitClearAllTasks() override;            // the first one ends in a level
    void complete() override;

    // The room tells that the dialog of a level has gone, which is where the last tutorial leads.
    virtual void onMainLayerLevelBeginDidDismiss();

private:
    GuideID chooseGuide() const;

    bool waitsForLevelDialog = false;
};
