#pragma once

#include "engine/base/RefPtr.h"

class GameData;
class RaceChallenge;
class RaceRound;

// Reports the outcome of one play of a level to the live events. The play counts for the race round that was set when
// the level started, even when a later round has begun since.
class LiveEventData : public engine::Ref {
public:
    LiveEventData();
    ~LiveEventData() override;

    virtual RaceRound* getRaceRound() const { return raceRound; }           // null: no race counts this play
    virtual void setRaceRound(RaceRound* round);

    void levelMoved(GameData* game);                // first move: from now on, a forced exit counts as a failed level
    void levelCompleted(GameData* game);
    void levelFailed(GameData* game);
    void levelExited(GameData*) {}

private:
    RaceChallenge* getRace() const;                 // the event that counts this play; null for none
    void endRaceLevel(bool failed);

    engine::RefPtr<RaceRound> raceRound;
};
