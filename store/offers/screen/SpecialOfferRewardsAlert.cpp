#include "store/offers/screen/SpecialOfferRewardsAlert.h"

SpecialOfferRewardsAlert* SpecialOfferRewardsAlert::create(IAPTransaction*) { return nullptr; }
