#include "services/analytics/android/FirebaseManager_Android.h"

#include "engine/platform/JavaBridge.h"

using namespace engine;

void FirebaseManager_Android::init() { JavaBridge::call("Analysis/Firebase/FirebaseManager", "staticInit"); }
