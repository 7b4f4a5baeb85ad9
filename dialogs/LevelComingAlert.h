#pragma once

#include "ui/dialogs/AlertBase.h"

// Every level is passed; a new version would have more.
class LevelComingAlert : public AlertBase {
public:
    static LevelComingAlert* create(bool newVersion);
};
