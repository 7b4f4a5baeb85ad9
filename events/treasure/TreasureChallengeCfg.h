#pragma once

#include "engine/base/Map.h"
#include "engine/base/Ref.h"
#include "engine/base/Vector.h"

namespace lumaro2d {
class LMArray;
class LMDictionary;
}
class Reward;

inline constexpr int kTreasureChallengeLevelExcludeBegin = 80;      // how many of the first levels are never drawn
inline constexpr int kTreasureChallengeLevelExcludeEnd = 50;        // how many of the last levels are never drawn
inline constexpr int kTreasureChallengeStayMaxDays = 99;
inline constexpr const char* kTreasureChallengeEndUtcDate = "2024-12-6";    // remote configuration may name another

// The level of the player's magic hat, which grows with medals.
enum CupChallengeLevel : int {
    kCupLevelFirst = 1,
    kCupLevelLast = 6,
};

// One treasure box: the keys that open it and what it pays.
class TCBoxCfg : public engine::Ref {
public:
    explicit TCBoxCfg(lumaro2d::LMDictionary* dictionary);
    ~TCBoxCfg() override;

    virtual int getBoxID() const { return id; }
    virtual int getKeyNum() const { return keys; }
    virtual int getRewardMedal() const { return medals; }
    const engine::Vector<Reward*>& getRewards() const { return rewards; }       // random kinds are drawn later

private:
    int id;
    int keys;
    int medals;
    engine::Vector<Reward*> rewards;
};

// One level of the magic hat: the medals that lead to it from the level below, and the jewels it pays in the end.
class TCCupCfg : public engine::Ref {
public:
    explicit TCCupCfg(lumaro2d::LMDictionary* dictionary);

    virtual CupChallengeLevel getLevel() const { return level; }
    virtual int getMedal() const { return medals; }
    virtual int getRewardJewels() const { return jewels; }

    static CupChallengeLevel getNextLevel(CupChallengeLevel level);             // for the last level: the same level

private:
    CupChallengeLevel level;
    int medals;
    int jewels;
};

// The treasure challenge for those who have passed every level: its chain of boxes and the levels of the magic hat.
class TreasureChallengeCfg : public engine::Ref {
public:
    TreasureChallengeCfg(lumaro2d::LMArray* boxes, lumaro2d::LMArray* cups);
    ~TreasureChallengeCfg() override;

    const engine::Vector<TCBoxCfg*>& getBoxCfgs() const { return boxes; }
    const engine::Map<int, TCCupCfg*>& getCupCfgs() const { return cups; }      // by level

    // Null when there is none.
    TCBoxCfg* getBoxCfg(int boxID) const;
    TCCupCfg* getCupCfg(CupChallengeLevel level) const { return cups.at(level); }
    TCBoxCfg* getBoxCfgForCount(int count) const;       // `count` is 1 for the first box; the chain never ends

private:
    engine::Vector<TCBoxCfg*> boxes;
    engine::Map<int, TCCupCfg*> cups;
};
