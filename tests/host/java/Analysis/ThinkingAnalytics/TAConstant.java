package Analysis.ThinkingAnalytics;

class TAConstant {
    static native int jniGetChannel();
}
