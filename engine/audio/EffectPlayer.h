#pragma once

#include <string>

namespace engine {

// Short sounds, many at a time. Each `play` gives a new id. Ids that are unknown or whose sound has ended are ignored.
class EffectPlayer {
public:
    static constexpr int kInvalidId = -1;

    static int play(const std::string& file, bool loop, float volume);  // kInvalidId: no such file or no free channel
    static void stop(int id);
    static void pause(int id);
    static void resume(int id);
    static void preload(const std::string& file);
    static void unload(const std::string& file);

    // False pauses all sounds, for a game in the background; true resumes them, except those paused by their ids.
    static void setActive(bool on);
    static bool isActive();                 // false before the first `play` or `preload` and after `end`
    static void end();
};

}  // namespace engine
