#include "dialogs/SettingsAlert.h"

SettingsAlert* SettingsAlert::create() { return nullptr; }
