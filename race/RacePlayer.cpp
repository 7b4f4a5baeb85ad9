#include "race/RacePlayer.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "framework/date/LMDate.h"
#include "framework/date/LMDateOnline.h"
#include "framework/values/LMRandom.h"
#include "race/PlayerAbilityCfg.h"
#include "race/RaceTypes.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/ProfileData.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

static constexpr std::array kOpponentFrames = {1, 2, 3, 4, 5, 101, 102};

RacePlayer::RacePlayer(RaceChallengeType type, int roundID, PlayerType playerType)
    : raceType(type), roundID(roundID), playerType(playerType), ability(kRaceNormal) {
    if (playerType != kPlayerOpponent) return;
    avatarID = LMRandom::randomIntBetween(3, 9);
    frameID = kOpponentFrames[LMRandom::randomInt(kOpponentFrames.size() - 1)];
    markServerTime();
    dataChanged();
}

RacePlayer::RacePlayer(LMCoder* coder) { initWithCoder(coder); }

// Saving

// Calls `visit` for every saved field with its key and its default. A field that holds its default isn't written.
template <class Visit>
void RacePlayer::eachSavedField(Visit visit) {
    visit(raceType, "0", kRaceAirship);
    visit(roundID, "1", 1);
    visit(playerType, "2", kPlayerYou);
    visit(raceTrackID, "3", 1);
    if (playerType == kPlayerOpponent) {
        visit(avatarID, "4", 1);
        visit(frameID, "5", 1);
    }
    visit(finished, "6", false);
    visit(levels, "7", 0);
    visit(ranking, "8", 1);
    visit(ability, "9", kRaceNormal);
    visit(levelEndedTime, "a", 0.0);
    visit(missLevelNum, "b", 0);
    visit(fellBackFrom, "c", 0);
    visit(levelsShownByAlert, "d", 0);
    visit(rankingShownByAlert, "e", 1);
}

static void write(LMCoder* to, const char* key, int value) { to->encodeIntForKey(value, key); }
static void write(LMCoder* to, const char* key, bool value) { to->encodeBoolForKey(value, key); }
static void write(LMCoder* to, const char* key, double value) { to->encodeDoubleForKey(value, key); }
static int read(const LMCoder* from, const char* key, int fallback) { return from->decodeIntForKey(key, fallback); }
static bool read(const LMCoder* from, const char* key, bool fallback) { return from->decodeBoolForKey(key, fallback); }
static double read(const LMCoder* from, const char* key, double fallback) {
    return from->decodeDoubleForKey(key, fallback);
}

void RacePlayer::encodeWithCoder(LMCoder* coder) {
    eachSavedField([coder](const auto& field, const char* key, auto fallback) {
        if (field != fallback) write(coder, key, field);
    });
}

void RacePlayer::initWithCoder(LMCoder* coder) {
    eachSavedField([coder]<class T>(T& field, const char* key, auto fallback) {
        field = T(read(coder, key, fallback));
    });
    synItem();
}

// Identity

void RacePlayer::setRaceTrackID(int value) { changeField(this, raceTrackID, value); }
void RacePlayer::setRanking(int value) { changeField(this, ranking, value); }
void RacePlayer::setAbility(RacePlayerAbility value) { changeField(this, ability, value); }

HeadType RacePlayer::getAvatarID() const {
    return playerType == kPlayerOpponent ? avatarID : DataManager::currentUser()->getProfileData()->getHeadType();
}

HeadFrameType RacePlayer::getFrameID() const {
    return playerType == kPlayerOpponent ? frameID : DataManager::currentUser()->getProfileData()->getHeadFrameType();
}

// What screens have shown

bool RacePlayer::isSynedAlert() const {
    return ranking == rankingShownByAlert && levels == levelsShownByAlert && fellBackFrom == 0;
}

void RacePlayer::synAlert() {
    changeField(this, rankingShownByAlert, ranking);
    changeField(this, levelsShownByAlert, levels);
    changeField(this, fellBackFrom, 0);
}

bool RacePlayer::isSynedItem() const { return ranking == rankingShownByItem && levels == levelsShownByItem; }

void RacePlayer::synItem() {
    rankingShownByItem = ranking;
    levelsShownByItem = levels;
}

// Racing

int RacePlayer::countLevelsSinceLastTurn(int raceLevels) const {
    return PlayerAbilityCfg::getLevelNumFromEndedTime(levelEndedTime, ability, levels, raceLevels);
}

void RacePlayer::markServerTime() {
    if (!LMDateOnline::isUpdated()) return;
    levelEndedTime = LMDateOnline::serverDate()->getSecondsSince1970();
    dataChanged();
}

bool RacePlayer::levelEnded(bool failed, int raceLevels, bool force) {
    if (finished) return false;
    const int absenceLevels = playerType == kPlayerOpponent ? countLevelsSinceLastTurn(raceLevels) : 0;
    markServerTime();
    if (playerType != kPlayerOpponent) return doLevelEnded(failed, raceLevels);

    const bool hasCaughtUp = playLevels(absenceLevels, raceLevels);
    const double pause = std::abs(Clock::now() - lastLiveTurnTime);         // the clock may have been set back
    const bool isTooSoon = lastLiveTurnTime != 0 && pause < PlayerAbilityCfg::kPlayLevelMinTime;
    if (finished || (isTooSoon && !force)) return hasCaughtUp;
    return takeLiveTurn(raceLevels) || hasCaughtUp;
}

bool RacePlayer::checkLevelProgress(int raceLevels) {
    if (finished || playerType != kPlayerOpponent) return false;
    const int absenceLevels = countLevelsSinceLastTurn(raceLevels);
    if (absenceLevels < 1) {
        if (levelEndedTime == 0) markServerTime();
        return false;
    }
    markServerTime();
    lastLiveTurnTime = Clock::now();
    return playLevels(absenceLevels, raceLevels);
}

bool RacePlayer::takeLiveTurn(int raceLevels) {
    lastLiveTurnTime = Clock::now();
    if (LMRandom::random0_1() < PlayerAbilityCfg::getLevelMissRate(raceType, ability)) {
        changeField(this, missLevelNum, missLevelNum + 1);
        return false;
    }
    bool changed = playLevels(1, raceLevels);
    for (; missLevelNum >= 1 && !finished; --missLevelNum) {
        const bool plays = LMRandom::random0_1() < PlayerAbilityCfg::getLevelConsecutiveRate(raceType, ability);
        changed |= plays && playLevels(1, raceLevels);
        dataChanged();
    }
    return changed;
}

// Lets an opponent play `count` levels, or fewer if it reaches the finish.
bool RacePlayer::playLevels(int count, int raceLevels) {
    bool changed = false;
    for (int i = 0; i < count && !finished; ++i) {
        const bool failed = LMRandom::random0_1() < PlayerAbilityCfg::getLevelFailRate(raceType, ability);
        changed |= doLevelEnded(failed, raceLevels);
    }
    return changed;
}

bool RacePlayer::doLevelEnded(bool failed, int raceLevels) {
    if (raceType != kRaceAirship && raceType != kRaceMotor) return false;
    if (failed && raceType == kRaceAirship) return false;
    if (failed) {
        changeField(this, fellBackFrom, std::max(fellBackFrom, levels));
        changeField(this, levels, 0);
        return true;
    }
    changeField(this, levels, levels + 1);
    changeField(this, finished, levels >= raceLevels);
    return true;
}
