#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
class LMDictionary;
}
class Reward;
enum RaceChallengeType : int;

// What one place wins at the end of a round. Which booster a random one becomes is drawn in `RaceRound::initRewards`.
class RaceBoxCfg : public engine::Ref {
public:
    RaceBoxCfg(RaceChallengeType type, int roundID, int ranking, lumaro2d::LMArray* rewards);
    ~RaceBoxCfg() override;

    virtual RaceChallengeType getType() const { return type; }
    virtual int getRoundID() const { return roundID; }
    virtual int getRanking() const { return ranking; }
    engine::Vector<Reward*> getRewards() const;

private:
    RaceChallengeType type;
    int roundID;
    int ranking;
    engine::Vector<Reward*> rewards;
};

// One round: how many levels lead to the finish, and what the places win.
class RaceRoundCfg : public engine::Ref {
public:
    RaceRoundCfg(RaceChallengeType type, lumaro2d::LMDictionary* dictionary);
    ~RaceRoundCfg() override;

    virtual RaceChallengeType getType() const { return type; }
    virtual int getRoundID() const { return roundID; }
    virtual int getLevels() const { return levels; }
    RaceBoxCfg* getRewardBox(int ranking) const { return boxes.at(ranking); }               // null for none
    const engine::Map<int, RaceBoxCfg*>& getAllRewardBoxes() const { return boxes; }        // by place

private:
    RaceChallengeType type;
    int roundID;
    int levels;
    engine::Map<int, RaceBoxCfg*> boxes;
};

// The rounds of one variant, in the order in which they are raced. Their ids needn't be in order.
class RaceCfg : public engine::Ref {
public:
    RaceCfg(RaceChallengeType type, lumaro2d::LMArray* rounds);
    ~RaceCfg() override;

    virtual RaceChallengeType getType() const { return type; }
    const engine::Vector<RaceRoundCfg*>& getRaceRoundCfgs() const { return rounds; }

    // Null when there is none.
    RaceRoundCfg* getFirstRaceRoundCfg() const { return rounds.at(0); }
    RaceRoundCfg* getRaceRoundCfg(int roundID) const;
    RaceRoundCfg* getNextRaceRoundCfg(RaceRoundCfg* cfg) const;

    bool isFirstRaceRound(int roundID) const;
    bool isLastRaceRound(int roundID) const;

private:
    RaceChallengeType type;
    engine::Vector<RaceRoundCfg*> rounds;
};

// The configuration of the race event, for each variant. The getters return null for a missing variant or round.
class RaceChallengeCfg : public engine::Ref {
public:
    explicit RaceChallengeCfg(lumaro2d::LMDictionary* dictionary);
    ~RaceChallengeCfg() override;

    RaceCfg* getRaceCfg(RaceChallengeType type) const { return races.at(type); }
    RaceRoundCfg* getRaceRoundCfg(RaceChallengeType type, int roundID) const;

private:
    engine::Map<int, RaceCfg*> races;
};
