#include "store/piggybank/screen/PiggyBankCollectAlert.h"

PiggyBankCollectAlert* PiggyBankCollectAlert::create(GameData*) { return nullptr; }
