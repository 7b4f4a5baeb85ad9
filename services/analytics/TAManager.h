#pragma once

#include "services/analytics/android/TAManager_Android.h"

// Reports to analytics what the player does. The base class is the platform's.
class TAManager : public TAManager_Android {};
