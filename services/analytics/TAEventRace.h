#pragma once

#include "engine/base/Ref.h"
#include "services/analytics/TATypes.h"

enum RaceChallengeType : int;

// One step of the race challenge, from its opening to the rewards.
class TAEventRace : public engine::Ref {
public:
    virtual RaceChallengeType getRaceType() { return raceType; }
    virtual void setRaceType(RaceChallengeType type) { raceType = type; }
    virtual TARaceStatus getRaceStatus() { return status; }
    virtual void setRaceStatus(TARaceStatus newStatus) { status = newStatus; }
    virtual int getRoundID() { return roundID; }
    virtual void setRoundID(int id) { roundID = id; }
    virtual int getRanking() { return ranking; }
    virtual void setRanking(int place) { ranking = place; }

private:
    RaceChallengeType raceType = RaceChallengeType(0);
    TARaceStatus status = kTARaceOpened;
    int roundID = 1;
    int ranking = 1;
};
