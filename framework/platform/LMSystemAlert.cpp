#include "framework/platform/LMSystemAlert.h"

#include "framework/platform/android/LMSystemAlertHelper_Android.h"

namespace lumaro2d {

void LMSystemAlert::show() { LMSystemAlertHelper_Android::showAlert(this); }

}  // namespace lumaro2d
