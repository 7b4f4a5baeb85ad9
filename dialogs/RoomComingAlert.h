#pragma once

#include "ui/dialogs/AlertBase.h"

// No further room is there yet; a new version would have one.
class RoomComingAlert : public AlertBase {
public:
    static RoomComingAlert* create(bool newVersion);
};
