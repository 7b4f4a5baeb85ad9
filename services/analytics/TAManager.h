#pragma once

#include "services/analytics/android/TAManager_Android.h"

class TAEventATTConsent;

// Reports to analytics what the player does. The base class is the platform's.
class TAManager : public TAManager_Android {
public:
    static void ATTConsentEvent(TAEventATTConsent*) {}      // does nothing: the prompt belongs to another platform
};
