#pragma once

#include <utility>

#include "app/tasks/MainTaskRaceDialogs.h"

// Opens a new race event and invites to its first round.
class MainTaskRaceChallengeUnlock : public MainTaskRaceDialogs {
public:
    static bool checkTaskEnable(MainLayerBase* layer);
    MainTaskRaceChallengeUnlock(MainLayerBase* layer, Completed completed)
        : MainTaskRaceDialogs(kTaskRaceChallengeUnlock, layer, std::move(completed)) {}

    void run() override;
    bool isEmpty() override;
};
