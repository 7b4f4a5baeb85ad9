#include "race/RaceRound.h"

#include <algorithm>
#include <string>

#include "engine/base/Random.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMRandom.h"
#include "framework/values/LMString.h"
#include "race/PlayerAbilityCfg.h"
#include "race/RaceChallenge.h"
#include "race/RaceChallengeCfg.h"
#include "race/RacePlayer.h"
#include "race/RaceTypes.h"
#include "services/config/DataConfig.h"
#include "services/save/ChangeField.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardLists.h"

using namespace engine;
using namespace lumaro2d;

static constexpr int kYourID = 1;
static constexpr int kLastOpponentID = 5;

RaceRound::RaceRound(RaceRoundCfg* cfg, int winNum, int loseNum) : type(kRaceAirship), cfg(cfg) {
    if (cfg) {
        type = cfg->getType();
        roundID = cfg->getRoundID();
    }
    initPlayers(winNum, loseNum);
}

RaceRound::RaceRound(LMCoder* coder) { initWithCoder(coder); }
RaceRound::~RaceRound() = default;

void RaceRound::initPlayers(int winNum, int loseNum) {
    auto abilities = PlayerAbilityCfg::createPlayerAbility(type, winNum, loseNum);
    std::shuffle(abilities.begin(), abilities.end(), Random::getGenerator());
    for (int id = kYourID; id <= kLastOpponentID; ++id) {
        const bool isYou = id == kYourID;
        const auto playerType = isYou ? RacePlayer::kPlayerYou : RacePlayer::kPlayerOpponent;
        const auto racer = RefPtr<RacePlayer>::adopt(new RacePlayer(type, roundID, playerType));
        racer->setRaceTrackID(id);
        racer->setRanking(id);
        racer->synItem();
        racer->synAlert();
        if (!isYou) racer->setAbility(abilities[id - kYourID - 1]);
        players.set(id, racer);
    }
    dataChanged();
}

// Saving

void RaceRound::encodeWithCoder(LMCoder* coder) {
    if (type != kRaceAirship) coder->encodeIntForKey(type, kCoderKeyType);
    if (roundID != 1) coder->encodeIntForKey(roundID, kCoderKeyRoundID);
    if (claimedRewards) coder->encodeBoolForKey(claimedRewards, kCoderKeyIsClaimedRewards);
    if (willFailIfExitForced) coder->encodeBoolForKey(willFailIfExitForced, kCoderKeyWillFailIfExitForced);
    if (!players.empty()) {
        auto* racers = LMArray::create();
        for (const auto& entry : players) racers->add(entry.second);
        coder->encodeArrayForKey(racers, kCoderKeyRacePlayers);
    }
    if (!rewards.empty()) {
        auto* places = LMDictionary::create();
        for (const auto& [ranking, prize] : rewards) places->set(saveRewards(prize), std::to_string(ranking));
        coder->encodeDictionaryForKey(places, kCoderKeyRewards);
    }
}

void RaceRound::initWithCoder(LMCoder* coder) {
    type = RaceChallengeType(coder->decodeIntForKey(kCoderKeyType, kRaceAirship));
    roundID = coder->decodeIntForKey(kCoderKeyRoundID, 1);
    cfg = nullptr;
    claimedRewards = coder->decodeBoolForKey(kCoderKeyIsClaimedRewards);

    players.clear();
    if (const auto* racers = coder->decodeArrayForKey(kCoderKeyRacePlayers)) {
        for (Ref* element : *racers) {
            auto* saved = dynamic_cast<LMCoder*>(element);
            if (!saved) continue;
            const auto racer = RefPtr<RacePlayer>::adopt(new RacePlayer(saved));
            players.set(racer->getRaceTrackID(), racer);
        }
    }
    rewards.clear();
    if (const auto* places = coder->decodeDictionaryForKey(kCoderKeyRewards)) {
        for (const auto& [ranking, value] : *places) {
            const auto* prize = dynamic_cast<LMArray*>(value);
            if (prize) rewards.emplace(LMString::intValue(ranking), loadRewards(prize));
        }
    }

    willFailIfExitForced = coder->decodeBoolForKey(kCoderKeyWillFailIfExitForced);
    if (!willFailIfExitForced) return;
    setWillFailIfExitForced(false);
    levelEnded(true, false);
}

bool RaceRound::isCoderNeed() {
    return LMCoding::isCoderNeed() || std::any_of(players.begin(), players.end(), [](const auto& entry) {
        return entry.second->isCoderNeed();
    });
}

void RaceRound::coderCompleted() {
    LMCoding::coderCompleted();
    for (const auto& entry : players) entry.second->coderCompleted();
}

// Configuration and racers

RaceRoundCfg* RaceRound::getRaceRoundCfg() {
    if (!cfg) cfg = DataConfig::shareInstance()->getRaceChallngeCfg()->getRaceRoundCfg(type, roundID);
    return cfg;
}

int RaceRound::getLevels() { return getRaceRoundCfg() ? cfg->getLevels() : 0; }

RacePlayer* RaceRound::getRacePlayerYou() const { return players.at(kYourID); }

// The first racer for whom `getNumber` gives this number.
static RacePlayer* findRacer(const Map<int, RacePlayer*>& players, int (RacePlayer::*getNumber)() const, int number) {
    for (const auto& entry : players) {
        if ((entry.second->*getNumber)() == number) return entry.second;
    }
    return nullptr;
}

RacePlayer* RaceRound::getRacePlayerRanking(int ranking) const {
    return findRacer(players, &RacePlayer::getRanking, ranking);
}

RacePlayer* RaceRound::getRacePlayerRankingDisplayAlert(int ranking) const {
    return findRacer(players, &RacePlayer::getRankingDisplayAlert, ranking);
}

template <class IsBefore>
static void insertSorted(Vector<RacePlayer*>& sorted, RacePlayer* racer, IsBefore isBefore) {
    const auto place = std::upper_bound(sorted.begin(), sorted.end(), racer, isBefore);
    sorted.insert(int(place - sorted.begin()), racer);
}

Vector<RacePlayer*> RaceRound::getRankingPlayers() const {
    Vector<RacePlayer*> sorted;
    for (const auto& entry : players) {
        insertSorted(sorted, entry.second, [](const RacePlayer* a, const RacePlayer* b) {
            return a->getRanking() < b->getRanking();
        });
    }
    return sorted;
}

// Outcome and prizes

bool RaceRound::isKnownRace() const { return type == kRaceAirship || type == kRaceMotor; }
int RaceRound::getPrizePlaces() const { return type == kRaceMotor ? 1 : 3; }

bool RaceRound::isFinished() const {
    const RacePlayer* you = getRacePlayerYou();
    if (you && you->isFinished()) return true;
    const auto finished = std::count_if(players.begin(), players.end(), [](const auto& entry) {
        return entry.second->isFinished();
    });
    return isKnownRace() && finished >= getPrizePlaces();
}

bool RaceRound::isWin() const {
    const RacePlayer* you = getRacePlayerYou();
    return isKnownRace() && you && you->isFinished() && you->getRanking() <= getPrizePlaces();
}

void RaceRound::rewardClaimed() { changeField(this, claimedRewards, true); }

Vector<Reward*> RaceRound::getRewards(int ranking) {
    if (rewards.empty()) {
        initRewards();
        DataManager::currentUser()->getRaceChallenge()->save(true);     // a restart must not draw other prizes
    }
    const auto prize = rewards.find(ranking);
    return prize == rewards.end() ? Vector<Reward*>() : prize->second;
}

void RaceRound::initRewards() {
    if (!getRaceRoundCfg()) return;
    for (const auto& [ranking, box] : cfg->getAllRewardBoxes()) {
        rewards.emplace(ranking, drawRewards(box->getRewards()));
        dataChanged();
    }
}

// Turns

template <class Turn>
void RaceRound::takeTurns(Turn turn) {
    if (isFinished()) return;
    Vector<RacePlayer*> racing;
    for (const auto& entry : players) {
        if (!entry.second->isFinished()) racing.add(entry.second);
    }
    const int firstPlace = 1 + players.size() - racing.size();
    const int raceLevels = getLevels();
    bool changed = false;
    racing = randomPlayers(racing);
    for (RacePlayer* racer : racing) changed |= turn(racer, raceLevels);
    if (changed) checkPlayerRankings(racing, firstPlace);
}

void RaceRound::levelEnded(bool failed, bool force) {
    takeTurns([=](RacePlayer* racer, int raceLevels) { return racer->levelEnded(failed, raceLevels, force); });
}

void RaceRound::checkLevelProgress() {
    takeTurns([](RacePlayer* racer, int raceLevels) { return racer->checkLevelProgress(raceLevels); });
}

void RaceRound::setWillFailIfExitForced(bool value) { changeField(this, willFailIfExitForced, value); }

// Racers who have finished come first, whatever their levels. A new configuration may have shortened the race, so that
// somebody who hasn't finished has more levels than somebody who has.
static bool isAhead(const RacePlayer* a, const RacePlayer* b) {
    if (a->isFinished() != b->isFinished()) return a->isFinished();
    return a->getLevels() != b->getLevels() ? a->getLevels() > b->getLevels() : a->getRanking() < b->getRanking();
}

void RaceRound::checkPlayerRankings(const Vector<RacePlayer*>& racers, int base) {
    Vector<RacePlayer*> sorted;
    for (RacePlayer* racer : racers) insertSorted(sorted, racer, isAhead);
    for (RacePlayer* racer : sorted) racer->setRanking(base++);
}

Vector<RacePlayer*> RaceRound::randomPlayers(Vector<RacePlayer*> racers) {
    for (int left = racers.size() - 1; left > 0; --left) racers.swap(left, LMRandom::randomInt(left));
    return racers;
}

// What the race dialog has shown

bool RaceRound::isSynedAlert() const {
    return std::all_of(players.begin(), players.end(), [](const auto& entry) { return entry.second->isSynedAlert(); });
}

bool RaceRound::hasNewPlayerFinishedAlert() const {
    return std::any_of(players.begin(), players.end(), [](const auto& entry) {
        return entry.second->isFinished() && !entry.second->isSynedAlert();
    });
}

bool RaceRound::isRankingBoxDisplayChanged() const {
    return std::any_of(players.begin(), players.end(), [this](const auto& entry) {
        const int shown = entry.second->getRankingDisplayAlert(), now = entry.second->getRanking();
        return shown != now && std::min(shown, now) <= getPrizePlaces();
    });
}
