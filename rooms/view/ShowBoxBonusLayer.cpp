#include "rooms/view/ShowBoxBonusLayer.h"

ShowBoxBonusLayer* ShowBoxBonusLayer::create(RoomData*) { return nullptr; }
