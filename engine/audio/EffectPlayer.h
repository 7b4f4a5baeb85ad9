#pragma once

#include <string>

namespace engine {

// Short sounds, many at a time. Each start has an id of its own; an id that has ended or never was is ignored.
class EffectPlayer {
public:
    static constexpr int kInvalidId = -1;

    static int play(const std::string& file, bool loop, float volume);  // kInvalidId: missing or no channel free
    static void stop(int id);
    static void pause(int id);
    static void resume(int id);
    static void preload(const std::string& file);
    static void unload(const std::string& file);

    // Background and foreground: all effects pause and go on. One that was paused by its id stays so.
    static void setActive(bool on);
    static bool isActive();                 // false before the first `play` or `preload` and after `end`
    static void end();
};

}  // namespace engine
