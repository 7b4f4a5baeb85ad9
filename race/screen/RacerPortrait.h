#pragma once

namespace engine {
class Sprite;
}
class RacePlayer;

// A racer's head in its frame, as cards and lanes show it. The player's own says "You".
class RacerPortrait {
public:
    static engine::Sprite* create(const RacePlayer* player);
};
