#include "events/treasure/screen/TreasureChallengeAlert.h"

TreasureChallengeAlert* TreasureChallengeAlert::create() { return nullptr; }
