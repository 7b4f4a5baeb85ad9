#pragma once

#include <functional>
#include <string>

#include "ui/dialogs/AlertBase.h"

class GameData;

// Sells lives: for jewels, for a video, or unlimited ones for money. The source names who opened it.
class BuyLivesAlert : public AlertBase {
public:
    static BuyLivesAlert* create(const std::string& source);
    void setGameData(GameData* data);
    std::function<void()> playCallback;             // the player has a life and wants to play
};
