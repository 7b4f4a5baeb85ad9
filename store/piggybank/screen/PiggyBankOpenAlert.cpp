#include "store/piggybank/screen/PiggyBankOpenAlert.h"

PiggyBankOpenAlert* PiggyBankOpenAlert::create(IAPTransaction*) { return nullptr; }
