package Lumaro2D.Utility;

import Host.Calls;

class LMAppHelper {
    static String getAppVersion() { return Calls.text(); }
    static String getAppName() { return Calls.text(); }
    static void openInAppUrl(String url) { Calls.text(url); }
    static void showStoreRate() { Calls.text(); }
    static void showStore(String app, String market) { Calls.text(app, market); }
    static void showContactEmail(String address, String subject, String body) { Calls.text(address, subject, body); }
    static boolean isInstalledApp(String scheme) { return Calls.flag(scheme); }
    static void openInstalledApp(String scheme) { Calls.text(scheme); }
    static void exitGame() { Calls.text(); }

    static native void jniExitGame();
}
