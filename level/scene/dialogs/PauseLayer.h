#pragma once

#include "ui/widgets/PauseMenu.h"

class GameData;

// The pause menu of a match-3 level.
class PauseLayer : public PauseMenu {
public:
    static PauseLayer* create(GameData* data);              // the argument has no effect
    bool init() override;
};
