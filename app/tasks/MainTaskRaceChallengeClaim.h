#pragma once

#include <utility>

#include "app/tasks/MainTaskRaceDialogs.h"
#include "race/screen/RaceRewardLayer.h"

// Hands over the prize of a won race and offers the next round.
class MainTaskRaceChallengeClaim : public MainTaskRaceDialogs {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskRaceChallengeClaim(MainLayerBase* layer, Completed completed)
        : MainTaskRaceDialogs(kTaskRaceChallengeClaim, layer, std::move(completed)) {}
    ~MainTaskRaceChallengeClaim() override;

    void run() override;
    void clear() override;

private:
    void raceAlertDidShowRewards(RaceRewardLayer* layer) override;
    void showRaceUnlockAlert();

    engine::RefPtr<RaceRewardLayer> rewards;
};
