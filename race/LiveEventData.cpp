#include "race/LiveEventData.h"

#include "events/treasure/TreasureChallenge.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

LiveEventData::LiveEventData() = default;
LiveEventData::~LiveEventData() = default;

void LiveEventData::setRaceRound(RaceRound* round) { raceRound = round; }

static void advanceTreasureChallenge() {
    auto* treasure = DataManager::currentUser()->getTreasureChallenge();
    treasure->roundCompleted();
    treasure->rewardKey(1);
    treasure->rewardMedal(1);
    treasure->save(true);
}

void LiveEventData::levelMoved(GameData*) {
    auto* race = getRace();
    if (!race) return;
    raceRound->setWillFailIfExitForced(true);
    race->save(true);
}

void LiveEventData::levelCompleted(GameData* game) {
    const auto* level = game ? game->getLevelData() : nullptr;
    if (level && level->getLevelScene() == kLevelSceneTreasure) advanceTreasureChallenge();
    endRaceLevel(false);
}

void LiveEventData::levelFailed(GameData*) { endRaceLevel(true); }

// A level that began during the event counts, even when the event's time has run out since.
RaceChallenge* LiveEventData::getRace() const {
    if (!raceRound) return nullptr;
    auto* race = DataManager::currentUser()->getRaceChallenge();
    return race->isOpen() ? race : nullptr;
}

void LiveEventData::endRaceLevel(bool failed) {
    auto* race = getRace();
    if (!race) return;
    raceRound->setWillFailIfExitForced(false);
    raceRound->levelEnded(failed, false);
    race->save(true);
}
