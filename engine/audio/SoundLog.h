#pragma once

#include <string>
#include <vector>

namespace engine {

// What the players were told, for tests, which hear nothing. A line each, with the file's name as it was given:
//   music Sound/BG/main.mp3 loop 1.0          stop music, pause music, resume music, music volume 0.5
//   effect Sound/EffectOgg/Coin.ogg once 1.0  stop effect …, pause effect …, resume effect …
//   preload …, unload …                       effects inactive, effects active, end music, end effects
// What had no effect, such as a missing file or an ended id, leaves no line.
class SoundLog {
public:
    // The lines since the last call; of very many, the latest.
    static std::vector<std::string> take();

private:
    friend class MusicPlayer;
    friend class EffectPlayer;
    static void add(const std::string& line);
};

}  // namespace engine
