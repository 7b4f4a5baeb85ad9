#pragma once

#include "race/screen/RaceChallengeLanesAlert.h"

// The race by airship, which the first three win.
class RaceChallengeAirshipAlert : public RaceChallengeLanesAlert {
public:
    static RaceChallengeAirshipAlert* create();     // null without a round

private:
    explicit RaceChallengeAirshipAlert(RaceRound* round);
    float runMarkerStartAction(engine::Node* marker, float delay) override;
    void didAddMarker(engine::Node* marker) override { runFlagFloatAction(marker); }
};
