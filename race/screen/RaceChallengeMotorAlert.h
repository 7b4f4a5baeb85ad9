#pragma once

#include "race/screen/RaceChallengeLanesAlert.h"

// The race on scooters, which only the first racer wins.
class RaceChallengeMotorAlert : public RaceChallengeLanesAlert {
public:
    static RaceChallengeMotorAlert* create();       // null without a round

    float getBoxPositionY(int track) override;

private:
    explicit RaceChallengeMotorAlert(RaceRound* round);
    float runMarkerStartAction(engine::Node* marker, float delay) override;
};
