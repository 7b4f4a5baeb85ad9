#pragma once

#include "ui/dialogs/AlertBase.h"

// A new room opens.
class NewRoomAlert : public AlertBase {
public:
    static NewRoomAlert* create();
};
