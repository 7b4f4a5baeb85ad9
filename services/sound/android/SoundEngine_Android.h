#pragma once

class SoundEngine_Android {
public:
    static bool isOtherAudioPlaying();              // always false: the platform doesn't tell
};
