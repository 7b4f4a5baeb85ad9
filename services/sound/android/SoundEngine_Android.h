#pragma once

class SoundEngine_Android {
public:
    static bool isOtherAudioPlaying();              // the platform doesn't tell: never
};
