#pragma once

#include "services/config/GameTypes.h"
#include "ui/dialogs/AlertBase.h"

class GameData;

// Sells a pack of one booster for jewels, or, as a notice, tells of a new one.
class BuyPropAlert : public AlertBase {
public:
    static BuyPropAlert* create(BoostID booster, bool notice, int difficulty);
    void setGameData(GameData* data);
};
