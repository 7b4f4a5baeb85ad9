#pragma once

#include "app/mainscreen/MainLayerBase.h"

// The main screen of the treasure challenge: its room with the box, the keys and the magic hat.
class TreasureChallengeLayer : public MainLayerBase {
public:
    static TreasureChallengeLayer* create(MainSource source, bool withDoor);

    // Each reports its end to the running `MainTaskTreasureChallenge`.
    void playKeyCollectAnim(int count);
    void playMedalCollectAnim(int count, float delay);      // the delay has no effect
    void openTreasureBox(bool animated);

    void endTreasureChallenge();                    // says that it is over, and leaves the room
};
