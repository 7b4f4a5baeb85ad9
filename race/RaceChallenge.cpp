#include "race/RaceChallenge.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "race/RaceChallengeCfg.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/analytics/TAEventRace.h"
#include "services/analytics/TAManager.h"
#include "services/config/DataConfig.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/SaveFile.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

// The seconds by which the device's clock may correct itself without ending an event that has just begun.
static constexpr double kClockTolerance = 10;

RaceChallenge::RaceChallenge() : openType(kRaceNone) {}
RaceChallenge::~RaceChallenge() = default;

// Saving

void RaceChallenge::encodeWithCoder(LMCoder* coder) {
    if (joinNum != 0) coder->encodeIntForKey(joinNum, kCoderKeyJoinNum);
    if (isOpen()) coder->encodeIntForKey(openType, kCoderKeyOpenType);
    if (beginDate != 0) coder->encodeDoubleForKey(beginDate, kCoderKeyBeginDate);
    if (endDate != 0) coder->encodeDoubleForKey(endDate, kCoderKeyEndDate);
    if (winNum != 0) coder->encodeIntForKey(winNum, kCoderKeyWinNum);
    if (loseNum != 0) coder->encodeIntForKey(loseNum, kCoderKeyLoseNum);
    if (displayNumToClose != 0) coder->encodeIntForKey(displayNumToClose, kCoderKeyDisplayNumToClose);
    coder->encodeObjectForKey(round, kCoderKeyRaceRound);
}

void RaceChallenge::initWithCoder(LMCoder* coder) {
    joinNum = coder->decodeIntForKey(kCoderKeyJoinNum);
    openType = RaceChallengeType(coder->decodeIntForKey(kCoderKeyOpenType));
    beginDate = coder->decodeDoubleForKey(kCoderKeyBeginDate);
    endDate = coder->decodeDoubleForKey(kCoderKeyEndDate);
    winNum = coder->decodeIntForKey(kCoderKeyWinNum);
    loseNum = coder->decodeIntForKey(kCoderKeyLoseNum);
    displayNumToClose = coder->decodeIntForKey(kCoderKeyDisplayNumToClose);
    cfg = nullptr;
    auto* saved = coder->decodeObjectForKey(kCoderKeyRaceRound);
    round = saved ? RefPtr<RaceRound>::adopt(new RaceRound(saved)) : nullptr;
}

bool RaceChallenge::isCoderNeed() { return LMCoding::isCoderNeed() || (round && round->isCoderNeed()); }

void RaceChallenge::coderCompleted() {
    LMCoding::coderCompleted();
    if (round) round->coderCompleted();
}

void RaceChallenge::save(bool) {
    SaveFile::saveChanges(this, FileConfig::getRaceChallengeFilePath(),
                          FileConfig::getRaceChallengeFilePathBackup());
}

// Opening and closing

static RefPtr<TAEventRace> describe(RaceChallengeType type, int roundID, TARaceStatus status) {
    const auto event = RefPtr<TAEventRace>::adopt(new TAEventRace());
    event->setRaceType(type);
    event->setRoundID(roundID);
    event->setRaceStatus(status);
    return event;
}

void RaceChallenge::checkOpen() {
    if (isOpen() || isInCoolTime() || !isConfigEnable() || !isLevelReadyToOpen()) return;
    ++joinNum;
    openType = joinNum % 2 != 0 ? kRaceAirship : kRaceMotor;
    cfg = nullptr;
    beginDate = Clock::now();
    endDate = beginDate + getDurationSeconds();
    round = nullptr;
    winNum = 0;
    loseNum = 0;
    displayNumToClose = 0;
    dataChanged();
    TAManager::raceBegin(describe(openType, 0, kTARaceOpened));
}

void RaceChallenge::checkClose() {
    if (!isFinished()) return;
    if (!isExpired()) endDate = Clock::now();

    const auto event = describe(openType, round ? round->getRoundID() : 1, kTARaceClosed);
    const RacePlayer* you = round ? round->getRacePlayerYou() : nullptr;
    if (you) event->setRanking(you->getRanking());
    TAManager::raceEnd(event);

    openType = kRaceNone;
    displayNumToClose = 0;
    dataChanged();
}

void RaceChallenge::addDisplayNumToClose() {
    ++displayNumToClose;
    dataChanged();
}

// Rounds

void RaceChallenge::joinNextRace() {
    if (isInRaceRound()) return;
    RaceRoundCfg* next = getNextRaceRoundCfg();
    if (!next) return;

    const bool isReplay = round && !round->isWin();
    if (isReplay) ++loseNum;
    else if (round) ++winNum;
    round = RefPtr<RaceRound>::adopt(new RaceRound(next, winNum, loseNum));
    dataChanged();
    const auto status = isReplay ? kTARaceRoundReplayed : kTARaceRoundStarted;
    TAManager::raceBegin(describe(openType, round->getRoundID(), status));
}

RaceRoundCfg* RaceChallenge::getNextRaceRoundCfg() {
    const RaceCfg* race = getRaceCfg();
    if (!race) return nullptr;
    if (!round) return race->getFirstRaceRoundCfg();
    return round->isWin() ? race->getNextRaceRoundCfg(round->getRaceRoundCfg()) : round->getRaceRoundCfg();
}

RaceCfg* RaceChallenge::getRaceCfg() {
    if (!isOpen()) return nullptr;
    if (!cfg) cfg = DataConfig::shareInstance()->getRaceChallngeCfg()->getRaceCfg(openType);
    return cfg;
}

bool RaceChallenge::isLastRaceRound(RaceRound* other) {
    const RaceCfg* race = getRaceCfg();
    return !other || !race || race->isLastRaceRound(other->getRoundID());
}

// Queries

bool RaceChallenge::isConfigEnable() { return FirebaseConfig::isRaceChallengeEnbale(); }
bool RaceChallenge::isLevelReadyToOpen() { return DataManager::currentUser()->getUnlockLevel() >= kUnlockLevel; }

double RaceChallenge::getDurationSeconds() {
    const int hours = FirebaseConfig::getRaceChallengeDurationHours();
    return hours < 1 ? kEventDuration : hours * 3600.0;
}

double RaceChallenge::getCoolTimeSeconds() {
    const int minutes = FirebaseConfig::getRaceChallengeCDMinutes();
    return minutes < 1 ? kCoolTime : minutes * 60.0;
}

bool RaceChallenge::isBeforeBegin() const { return Clock::now() < beginDate - kClockTolerance; }

bool RaceChallenge::isInCoolTime() const {
    return !isOpen() && endDate != 0 && Clock::now() - endDate < getCoolTimeSeconds();
}

bool RaceChallenge::isOpen() const { return openType != kRaceNone; }
bool RaceChallenge::isExpired() const { return Clock::now() > endDate || isBeforeBegin(); }
bool RaceChallenge::isOpenAndActive() { return isOpen() && !isExpired() && !isComplete(); }
bool RaceChallenge::hasRewardToClaim() const { return isOpen() && round && round->hasRewardToClaim(); }

bool RaceChallenge::isInRaceRound() const {
    return isOpen() && round && (!round->isFinished() || round->hasRewardToClaim());
}

// There is no next round after the event's last one is won, or when the configuration no longer has the present round.
bool RaceChallenge::isComplete() {
    return round && round->isFinished() && !round->hasRewardToClaim() && !getNextRaceRoundCfg();
}

bool RaceChallenge::isAllRaceComplete() { return !isOpen() || isComplete(); }
bool RaceChallenge::isFinished() { return isOpen() && !hasRewardToClaim() && (isExpired() || isComplete()); }
double RaceChallenge::getEndDate() const { return isOpen() && !isBeforeBegin() ? endDate : 0; }

double RaceChallenge::getLeftTime() const {
    return isOpen() && !isBeforeBegin() ? std::max(endDate - Clock::now(), 0.0) : 0;
}
