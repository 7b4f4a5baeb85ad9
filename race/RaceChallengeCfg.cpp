#include "race/RaceChallengeCfg.h"

#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMString.h"
#include "race/RaceTypes.h"
#include "services/save/rewards/Reward.h"
#include "services/save/rewards/RewardLists.h"

using namespace engine;
using namespace lumaro2d;

RaceBoxCfg::RaceBoxCfg(RaceChallengeType type, int roundID, int ranking, LMArray* array)
    : type(type), roundID(roundID), ranking(ranking), rewards(readConfiguredRewards(array)) {}

RaceBoxCfg::~RaceBoxCfg() = default;

Vector<Reward*> RaceBoxCfg::getRewards() const { return rewards; }

RaceRoundCfg::RaceRoundCfg(RaceChallengeType type, LMDictionary* dictionary)
    : type(type), roundID(LMDictionary::tryToGetIntValue(dictionary, "RoundID")),
      levels(LMDictionary::tryToGetIntValue(dictionary, "Levels")) {
    const auto* places = LMDictionary::tryToGetDictionaryValue(dictionary, "Rewards");
    if (!places) return;
    for (const auto& [place, value] : *places) {
        auto* rewards = dynamic_cast<LMArray*>(value);
        if (!rewards) continue;
        const int ranking = LMString::intValue(place);
        boxes.set(ranking, RefPtr<RaceBoxCfg>::adopt(new RaceBoxCfg(type, roundID, ranking, rewards)));
    }
}

RaceRoundCfg::~RaceRoundCfg() = default;

RaceCfg::RaceCfg(RaceChallengeType type, LMArray* array) : type(type) {
    eachDictionary(array, [=, this](LMDictionary* round) {
        rounds.add(RefPtr<RaceRoundCfg>::adopt(new RaceRoundCfg(type, round)));
    });
}

RaceCfg::~RaceCfg() = default;

RaceRoundCfg* RaceCfg::getRaceRoundCfg(int roundID) const {
    for (RaceRoundCfg* round : rounds) {
        if (round->getRoundID() == roundID) return round;
    }
    return nullptr;
}

RaceRoundCfg* RaceCfg::getNextRaceRoundCfg(RaceRoundCfg* cfg) const {
    if (!cfg) return nullptr;
    for (int i = rounds.size() - 1; i >= 0; --i) {
        if (rounds.at(i)->getRoundID() == cfg->getRoundID()) return rounds.at(i + 1);
    }
    return nullptr;
}

bool RaceCfg::isFirstRaceRound(int roundID) const {
    return !rounds.empty() && rounds.at(0)->getRoundID() == roundID;
}

bool RaceCfg::isLastRaceRound(int roundID) const {
    return !rounds.empty() && rounds.at(rounds.size() - 1)->getRoundID() == roundID;
}

RaceChallengeCfg::RaceChallengeCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    for (const auto& [key, value] : *dictionary) {
        auto* rounds = dynamic_cast<LMArray*>(value);
        if (!rounds) continue;
        const auto type = RaceChallengeType(LMString::intValue(key));
        races.set(type, RefPtr<RaceCfg>::adopt(new RaceCfg(type, rounds)));
    }
}

RaceChallengeCfg::~RaceChallengeCfg() = default;

RaceRoundCfg* RaceChallengeCfg::getRaceRoundCfg(RaceChallengeType type, int roundID) const {
    const RaceCfg* race = getRaceCfg(type);
    return race ? race->getRaceRoundCfg(roundID) : nullptr;
}
