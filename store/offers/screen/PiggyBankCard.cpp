#include "store/offers/screen/PiggyBankCard.h"

PiggyBankCard* PiggyBankCard::create(EventCardType, IAPProduct*, const BuyCallback&) { return nullptr; }
void PiggyBankCard::hideFreePigTip() {}
