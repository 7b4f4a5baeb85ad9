#include "level/scene/dialogs/BeginLevelAlert.h"

BeginLevelAlert* BeginLevelAlert::create(LevelData*, bool) { return nullptr; }
