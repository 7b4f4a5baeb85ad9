#pragma once

#include "engine/base/RefPtr.h"

class GameData;
class RaceChallenge;
class RaceRound;

// Carries the results of one play of a level to the live events. A race counts the play when its round was linked as
// the level started; later rounds don't take its place.
class LiveEventData : public engine::Ref {
public:
    LiveEventData();
    ~LiveEventData() override;

    virtual RaceRound* getRaceRound() const { return raceRound; }           // null: no race counts this play
    virtual void setRaceRound(RaceRound* round);

    void levelMoved(GameData* game);                // from now on, leaving the game by force fails the level
    void levelCompleted(GameData* game);
    void levelFailed(GameData* game);
    void levelExited(GameData*) {}

private:
    RaceChallenge* getRace() const;                 // the event that counts this play; null for none
    void endRaceLevel(bool failed);

    engine::RefPtr<RaceRound> raceRound;
};
