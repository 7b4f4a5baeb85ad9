#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/AlertBase.h"

class GameData;

// Lives for jewels, for a video or without limit for money.
class BuyLivesAlert : public AlertBase {
public:
    // The source names the screen that opens it: "BuildMainLayer", "BuildMainLayer_AutoPop", "TreasureChallengeLayer",
    // "BeginLevelAlert" or "FailAlert".
    static BuyLivesAlert* create(const std::string& source);

    void setGameData(GameData* data);               // the play that it was opened for, if any

    std::function<void()> playCallback;             // the play button in the treasure room
};
