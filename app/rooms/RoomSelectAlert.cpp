#include "app/rooms/RoomSelectAlert.h"

RoomSelectAlert* RoomSelectAlert::create(RoomData*, bool) { return nullptr; }
