#pragma once

#include "ui/dialogs/AlertBase.h"

class LevelData;

// Before a level: its number, its goals and the boosters to take along.
class BeginLevelAlert : public AlertBase {
public:
    static BeginLevelAlert* create(LevelData* level, bool isRetry);
    bool needShowStartRace() const { return showsStartRace; }     // the race is to start when it has gone

private:
    bool showsStartRace = false;
};
