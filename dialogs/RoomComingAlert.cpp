#include "dialogs/RoomComingAlert.h"

RoomComingAlert* RoomComingAlert::create(bool) { return nullptr; }
