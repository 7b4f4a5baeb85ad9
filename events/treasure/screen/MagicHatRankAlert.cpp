#include "events/treasure/screen/MagicHatRankAlert.h"

MagicHatRankAlert* MagicHatRankAlert::create() { return nullptr; }
