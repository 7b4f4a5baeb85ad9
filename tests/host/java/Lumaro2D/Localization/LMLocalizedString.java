package Lumaro2D.Localization;

class LMLocalizedString {
    static native String jniGetLocalizedString(String key, String table);
}
