#include "dialogs/LevelComingAlert.h"

LevelComingAlert* LevelComingAlert::create(bool) { return nullptr; }
