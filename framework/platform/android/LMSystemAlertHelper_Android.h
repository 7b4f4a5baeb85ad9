#pragma once

namespace lumaro2d {

class LMSystemAlert;

// The call to the Java class "Lumaro2D/Utility/LMSystemAlertHelper", and the player's answer. Each alert gets an id
// here, which Java passes back with the answer.
class LMSystemAlertHelper_Android {
public:
    static void showAlert(LMSystemAlert* alert);            // null does nothing

    // Called with the player's answer; an alert takes only one. An index without a button only ends the alert.
    static void alertCallback(int alertId, int buttonIndex);
};

}  // namespace lumaro2d
