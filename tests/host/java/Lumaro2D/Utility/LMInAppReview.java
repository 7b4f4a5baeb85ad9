package Lumaro2D.Utility;

import Host.Calls;

class LMInAppReview {
    static boolean isSupportInAppReview() { return Calls.flag(); }
    static void prepare() { Calls.text(); }
    static boolean tryToShow() { return Calls.flag(); }

    static native void jniInAppReviewCompleted();
}
