package Lumaro2D.Utility;

import Host.Calls;

class LMDeviceHelper {
    static boolean isChineseTraditionalSystem() { return Calls.flag(); }
    static boolean isAndroidCutoutEnabled() { return Calls.flag(); }
    static int[] getSafeInsets() { return new int[] {0, (int) Calls.number(), 0, 0}; }
    static float getDeviceFPS() { return (float) Calls.number(); }
    static int getSDKVersion() { return (int) Calls.number(); }
}
