#include "events/dailybonus/screen/DailyBonusAlert.h"

DailyBonusAlert* DailyBonusAlert::create(bool) { return nullptr; }
