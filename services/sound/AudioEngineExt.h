#pragma once

// Tells the player of effects when the application leaves and returns.
class AudioEngineExt {
public:
    static void resignActive();
    static void resumeActvie();
    static bool isActive();                         // false before anything was played
};
