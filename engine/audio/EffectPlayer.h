#pragma once

#include <string>

namespace engine {

// Short sounds, many at a time. Each start has an id of its own; an id that has ended or never was is ignored.
class EffectPlayer {
public:
    static constexpr int kInvalidId = -1;

    static int play(const std::string& file, bool loop, float volume);  // kInvalidId: no such file or no free channel
    static void stop(int id);
    static void pause(int id);
    static void resume(int id);
    static void preload(const std::string& file);
    static void unload(const std::string& file);

    // Pauses all effects in the background and resumes them afterwards. One that was paused by its id stays paused.
    static void setActive(bool on);
    static bool isActive();                 // false before the first `play` or `preload` and after `end`
    static void end();
};

}  // namespace engine
