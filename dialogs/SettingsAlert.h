#pragma once

#include "ui/dialogs/AlertBase.h"

// Sound, language, profile and everything about the game itself.
class SettingsAlert : public AlertBase {
public:
    static SettingsAlert* create();
};
