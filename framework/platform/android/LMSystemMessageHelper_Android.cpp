#include "framework/platform/android/LMSystemMessageHelper_Android.h"

#include "engine/platform/JavaBridge.h"

namespace lumaro2d {

void LMSystemMessageHelper_Android::showMessage(const std::string& message) {
    engine::JavaBridge::call("Lumaro2D/Utility/LMSystemMessageHelper", "showMessage", message);
}

}  // namespace lumaro2d
