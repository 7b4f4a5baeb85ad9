#include "events/treasure/screen/TreasureChallengeLayer.h"

TreasureChallengeLayer* TreasureChallengeLayer::create(MainSource, bool) { return nullptr; }

void TreasureChallengeLayer::playKeyCollectAnim(int) {}

void TreasureChallengeLayer::playMedalCollectAnim(int, float) {}

void TreasureChallengeLayer::openTreasureBox(bool) {}

void TreasureChallengeLayer::endTreasureChallenge() {}
