#pragma once

#include <string>

#include "ui/dialogs/AlertBase.h"

// Asks how the player likes the game.
class RateAlert : public AlertBase {
public:
    enum RateAlertType : int {
        kAskOpinion = 1,
        kAskRating = 2,
        kAskFeedback = 3,
    };

    static RateAlert* create(RateAlertType type, const std::string& source);
};
