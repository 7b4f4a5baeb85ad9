#pragma once

#include "services/analytics/android/TAManager_Android.h"

class TAEventATTConsent;

// Reports to analytics what the player does. The base is the platform's.
class TAManager : public TAManager_Android {
public:
    static void ATTConsentEvent(TAEventATTConsent*) {}      // of another platform
};
