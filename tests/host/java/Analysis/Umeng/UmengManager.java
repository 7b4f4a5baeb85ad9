package Analysis.Umeng;

class UmengManager {
    static native String getLevelExitID();
}
