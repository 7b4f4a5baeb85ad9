#include "store/dialogs/BuyPropAlert.h"

BuyPropAlert* BuyPropAlert::create(BoostID, bool, int) { return nullptr; }
void BuyPropAlert::setGameData(GameData*) {}
