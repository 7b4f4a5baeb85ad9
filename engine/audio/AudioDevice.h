#pragma once

#include <cstdint>

namespace engine {

// The one device behind both players. It opens with the first sound and stays open until the game ends.
// Off screen, without graphics or without a working device it is silent: sounds load and have their length, but
// nobody hears them, and the game's clock says when they end.
class AudioDevice {
public:
    static bool open();
    static void close();                        // called when both players have ended
    static bool isSilent();
    static int toMixerVolume(float volume);     // `volume` is 0 to 1
};

// How long a silent sound still plays.
class SilentTime {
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
