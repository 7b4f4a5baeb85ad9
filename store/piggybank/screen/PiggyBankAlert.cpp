#include "store/piggybank/screen/PiggyBankAlert.h"

PiggyBankAlert* PiggyBankAlert::create() { return nullptr; }
