#pragma once

#include "ui/dialogs/AlertBase.h"

class RoomData;

// All rooms, by building, and the treasure room: the way from one to another.
class RoomSelectAlert : public AlertBase {
public:
    static RoomSelectAlert* create(RoomData* room, bool onTreasure);        // the card that it opens on
};
