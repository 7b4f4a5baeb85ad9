#pragma once

namespace lumaro2d {

class LMSystemAlert;

// The Java side of `LMSystemAlert`, which answers with the number that an alert was given here.
class LMSystemAlertHelper_Android {
public:
    static void showAlert(LMSystemAlert* alert);            // null does nothing

    // The player's answer; an alert takes only one. An index without a button just ends the alert.
    static void alertCallback(int alertId, int buttonIndex);
};

}  // namespace lumaro2d
