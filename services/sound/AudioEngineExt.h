#pragma once

// Pauses all sound effects while the application is in the background.
class AudioEngineExt {
public:
    static void resignActive();
    static void resumeActvie();
    static bool isActive();                         // also false before the first sound is loaded
};
