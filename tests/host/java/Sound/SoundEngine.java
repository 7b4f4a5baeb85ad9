package Sound;

class SoundEngine {
    static native void jniResignActive();
    static native void jniResumeActvie();
}
