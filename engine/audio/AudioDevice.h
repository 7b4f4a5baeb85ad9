#pragma once

#include <cstdint>

namespace engine {

// The sound device, which `EffectPlayer` and `MusicPlayer` share. It opens with the first sound and stays open until
// the game ends. When the game isn't on a screen, or no device works, it is silent: sounds can't be heard, but still
// take their full length on the game's clock.
class AudioDevice {
public:
    static bool open();
    static void close();                        // called after the `end` of both players
    static bool isSilent();
    static int toMixerVolume(float volume);     // `volume` is 0 to 1
};

// Tells when a sound on a silent device would have ended.
class SilentTimer {
public:
    static constexpr double kForever = 1e9;     // seconds

    void start(double seconds);
    void pause();
    void resume();
    bool isOver() const;

private:
    int64_t end = 0;            // nanoseconds on the monotonic clock; while paused, those that are left
    bool paused = false;
};

}  // namespace engine
