#pragma once

namespace engine {
class Sprite;
}
class RacePlayer;

// A racer's head in its frame, for the ranking and the lanes of the race dialog. The player's own has the label "You".
class RacerPortrait {
public:
    static engine::Sprite* create(const RacePlayer* player);
};
