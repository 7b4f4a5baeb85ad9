#include "services/analytics/FirebaseManager.h"

#include "services/analytics/android/FirebaseManager_Android.h"

void FirebaseManager::init() { FirebaseManager_Android::init(); }
