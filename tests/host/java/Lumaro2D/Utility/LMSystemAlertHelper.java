package Lumaro2D.Utility;

import Host.Calls;

class LMSystemAlertHelper {
    static void showAlert(int id, String title, String message, String[] buttons) {
        Calls.text(id, title, message, buttons);
    }

    static native void jniAlertCallback(int id, int button);
}
