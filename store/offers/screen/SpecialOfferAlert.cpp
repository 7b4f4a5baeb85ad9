#include "store/offers/screen/SpecialOfferAlert.h"

SpecialOfferAlert* SpecialOfferAlert::create() { return nullptr; }
