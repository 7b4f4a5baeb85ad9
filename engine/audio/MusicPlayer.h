#pragma once

#include <string>

namespace engine {

// Background music, one piece at a time.
class MusicPlayer {
public:
    static void play(const std::string& file, bool loop);   // replaces what plays, at the present volume
    static void stop();
    static void pause();
    static void resume();
    static bool isPlaying();                // false while paused
    static void setVolume(float volume);    // 0 to 1, by default 1; also holds for later pieces
    static float getVolume();
    static void preload(const std::string& file);
    static void end();
};

}  // namespace engine
