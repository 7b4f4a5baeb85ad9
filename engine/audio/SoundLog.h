#pragma once

#include <string>
#include <vector>

namespace engine {

// What the players were told, for tests, which hear nothing. Each line names the file as it was given:
//   "music Sound/BG/main.mp3 loop 1.0", "stop music", "pause music", "resume music"
//   "effect Sound/EffectOgg/Coin.ogg once 1.0", "stop effect Sound/EffectOgg/Coin.ogg", likewise pause and resume
//   "preload …", "unload …", "effects inactive", "effects active", "end music", "end effects"
// What changed nothing, such as a missing file or an ended id, leaves no line.
class SoundLog {
public:
    // The lines since the last call; if there were too many, only the latest.
    static std::vector<std::string> take();

    // For the players, which report here.
    static void add(const std::string& line);
    static void addStart(const std::string& player, const std::string& file, bool loop, float volume);
};

}  // namespace engine
