#include "store/dialogs/BuyLivesAlert.h"

BuyLivesAlert* BuyLivesAlert::create(const std::string&) { return nullptr; }
void BuyLivesAlert::setGameData(GameData*) {}
