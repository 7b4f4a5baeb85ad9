#include "framework/date/LMDateBoot.h"

#include <cmath>

#include "engine/base/Clock.h"
#include "engine/base/RefPtr.h"
#include "framework/date/android/LMDateBoot_Android.h"

using namespace engine;

namespace lumaro2d {

LMDateBoot* LMDateBoot::now() { return finishCreate(new LMDateBoot(), true); }

LMDateBoot::LMDateBoot() : seconds(LMDateBoot_Android::getSystemRealUpTime()) {
    if (seconds == 0 || !std::isfinite(seconds)) seconds = Clock::sinceBoot();     // no answer from the Java host
}

}  // namespace lumaro2d
