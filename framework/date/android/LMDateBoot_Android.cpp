#include "framework/date/android/LMDateBoot_Android.h"

#include "engine/platform/JavaBridge.h"

namespace lumaro2d {

double LMDateBoot_Android::getSystemRealUpTime() {
    return engine::JavaBridge::call<double>("Lumaro2D/Date/LMDateBoot", "getSystemRealUpTime");
}

}  // namespace lumaro2d
