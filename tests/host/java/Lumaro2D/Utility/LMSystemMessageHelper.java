package Lumaro2D.Utility;

import Host.Calls;

class LMSystemMessageHelper {
    static void showMessage(String message) { Calls.text(message); }
}
