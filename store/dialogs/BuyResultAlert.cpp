#include "store/dialogs/BuyResultAlert.h"

BuyResultAlert* BuyResultAlert::create(bool, IAPProduct*, int) { return nullptr; }
