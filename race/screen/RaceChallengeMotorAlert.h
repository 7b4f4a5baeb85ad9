#pragma once

#include "race/screen/RaceChallengeLanesAlert.h"

// The race on scooters, which only the first racer wins.
class RaceChallengeMotorAlert : public RaceChallengeLanesAlert {
public:
    static RaceChallengeMotorAlert* create();       // null without a round

private:
    explicit RaceChallengeMotorAlert(RaceRound* round);
    float runMarkerStartAction(engine::Node* marker, float delay) override;
};
