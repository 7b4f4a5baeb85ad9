#pragma once

#include <utility>

#include "app/tasks/MainTaskDialog.h"

// What the last treasure level has won: keys and medals fly, a full box opens, and when the time is over the cup is
// handed out and the room closes. The treasure room tells it of the end of each step.
class MainTaskTreasureChallenge : public MainTaskDialog {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskTreasureChallenge(MainLayerBase* layer, Completed completed)
        : MainTaskDialog(kTaskTreasureChallenge, layer, std::move(completed)) {}

    void run() override;
    bool isRewardTask() override { return true; }
    float getDelayTimeForRewardTask() override { return rewardDelay; }
    float getDelayTimeForNormalTask() override { return normalDelay; }

    void onTreasureChallengeLayerDidCollectKey();
    void onTreasureChallengeLayerDidCollectMedal();
    void onTreasureChallengeLayerOpenBoxCompleted();

private:
    void openChallengeBox();
    void checkEndCupChallenge();
    void openChallenegCup();
    void dialogDidDismiss(lumaro2d::LMAlertBase* gone) override;
    void endUnlessActive();

    bool boxWaits = false;
    float rewardDelay = 0, normalDelay = 0;         // seconds that the flights need
};
