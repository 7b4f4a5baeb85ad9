package Analysis.Firebase;

import Host.Calls;

class FirebaseConfig {
    static void update() { Calls.text(); }
    static String getStringForKey(String key) { return Calls.text(key); }
    static boolean getBoolForKey(String key) { return Calls.flag(key); }
    static long getLongForKey(String key) { return (long) Calls.number(key); }
    static double getDoubleForKey(String key) { return Calls.number(key); }

    static native void jniFirebaseConfigUpdateCompleted(boolean success);
}
