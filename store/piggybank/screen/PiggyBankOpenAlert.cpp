#include "store/piggybank/screen/PiggyBankOpenAlert.h"

PiggyBankOpenAlert* PiggyBankOpenAlert::create(IAPTransaction*) { return nullptr; }
void PiggyBankOpenAlert::setOnCompleteAction(engine::Action*) {}
