#include "dialogs/RateAlert.h"

RateAlert* RateAlert::create(RateAlertType, const std::string&) { return nullptr; }
