#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// Shows what the latest treasure level has won: keys and medals fly, and a full box opens. If the challenge has ended,
// it also shows the prize of the cup and closes the treasure room.
class MainTaskTreasureChallenge : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskTreasureChallenge(MainLayerBase* layer, Completed completed)
        : MainTaskDialog(kTaskTreasureChallenge, layer, std::move(completed)) {}

    void run() override;
    bool isRewardTask() override { return true; }
    float getDelayTimeForRewardTask() override { return rewardDelay; }
    float getDelayTimeForNormalTask() override { return normalDelay; }

    // Called by the treasure room when one of its animations has ended.
    void onTreasureChallengeLayerDidCollectKey();
    void onTreasureChallengeLayerDidCollectMedal();
    void onTreasureChallengeLayerOpenBoxCompleted();

private:
    void openChallengeBox();
    void checkEndCupChallenge();
    void openChallenegCup();
    void dialogDidDismiss(lumaro2d::LMAlertBase* gone) override;
    void endUnlessActive();

    bool boxWaits = false;                          // a full box has to be opened before the task ends
    float rewardDelay = 0, normalDelay = 0;         // seconds that the next task has to wait
};
