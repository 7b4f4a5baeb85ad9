#pragma once

#include <string>
#include <vector>

namespace engine {

// Records what `EffectPlayer` and `MusicPlayer` do, for tests, which can't hear them. These are the lines, with
// files named as in the calls:
//   "music Sound/BG/main.mp3 loop 1.0", "stop music", "pause music", "resume music"
//   "effect Sound/EffectOgg/Coin.ogg once 1.0", "stop effect Sound/EffectOgg/Coin.ogg", likewise pause and resume
//   "preload …", "unload …", "effects inactive", "effects active", "end music", "end effects"
// Calls that change nothing, for example because a file is missing, add no line.
class SoundLog {
public:
    // The lines since the previous call; if there were too many, only the latest.
    static std::vector<std::string> take();

    // Called by `EffectPlayer` and `MusicPlayer`.
    static void add(const std::string& line);
    static void addStart(const std::string& player, const std::string& file, bool loop, float volume);
};

}  // namespace engine
