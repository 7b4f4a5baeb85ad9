#include "store/dialogs/BuyScrewBatteryAlert.h"

BuyScrewBatteryAlert* BuyScrewBatteryAlert::create(const std::string&) { return nullptr; }
