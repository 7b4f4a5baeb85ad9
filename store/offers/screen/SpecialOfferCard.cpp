#include "store/offers/screen/SpecialOfferCard.h"

SpecialOfferCard* SpecialOfferCard::create(EventCardType, IAPProduct*, const BuyCallback&) { return nullptr; }
void SpecialOfferCard::hideFreeTip() {}
