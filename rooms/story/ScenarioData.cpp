#include "rooms/story/ScenarioData.h"

#include "framework/archive/LMCoder.h"

using namespace lumaro2d;

void ScenarioData::encodeWithCoder(LMCoder* coder) {
    if (highestPlayed != 0) coder->encodeIntForKey(highestPlayed, kCoderKey_ScenarioPlayed);
}

void ScenarioData::initWithCoder(LMCoder* coder) { highestPlayed = coder->decodeIntForKey(kCoderKey_ScenarioPlayed); }

void ScenarioData::setScenarioPlayed(ScenarioID id) {
    if (id <= highestPlayed) return;
    highestPlayed = id;
    dataChanged();
}
