#pragma once

#include "ui/dialogs/AlertBase.h"

class GameData;

// After a won level: its jewels fall into the piggy bank.
class PiggyBankCollectAlert : public AlertBase {
public:
    static PiggyBankCollectAlert* create(GameData* data);
};
