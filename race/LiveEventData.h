#pragma once

#include "engine/base/Ref.h"

class GameData;

// Stand-in with what a play needs of this class, until its owner writes it.
class LiveEventData : public engine::Ref {
public:
    void levelCompleted(GameData*) {}
};
