#pragma once

#include "services/config/GameTypes.h"
#include "ui/dialogs/AlertBase.h"

class GameData;

// Sells three of a booster, or tells that a new one was unlocked.
class BuyPropAlert : public AlertBase {
public:
    // The style is the difficulty of the level, 1 to 3, which gives the dialog its colours.
    static BuyPropAlert* create(BoostID booster, bool isNotice, int style);

    void setGameData(GameData* data);               // the play that it was opened for, if any
};
