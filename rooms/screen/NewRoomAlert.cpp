#include "rooms/screen/NewRoomAlert.h"

NewRoomAlert* NewRoomAlert::create() { return nullptr; }
