#pragma once

// Tells the player of effects when the application leaves and returns.
class AudioEngineExt {
public:
    static void resignActive();
    static void resumeActvie();
    static bool isActive();                         // also false before the first sound is loaded
};
