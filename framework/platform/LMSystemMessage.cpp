#include "framework/platform/LMSystemMessage.h"

#include "framework/platform/android/LMSystemMessageHelper_Android.h"

namespace lumaro2d {

void LMSystemMessage::show() { LMSystemMessageHelper_Android::showMessage(message); }

}  // namespace lumaro2d
