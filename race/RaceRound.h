#pragma once

#include <map>

#include "engine/base/Map.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "framework/archive/LMCoding.h"

class RacePlayer;
class RaceRoundCfg;
class Reward;
enum RaceChallengeType : int;

// One round of the race event, between the player and four opponents. Whenever the player ends a level, every racer has
// a turn and the places are worked out again; racers who have finished keep theirs. The prizes are drawn once and saved
// with the round.
class RaceRound : public lumaro2d::LMCoding {
public:
    static constexpr const char* kCoderKeyType = "0";
    static constexpr const char* kCoderKeyRoundID = "1";
    static constexpr const char* kCoderKeyIsClaimedRewards = "2";
    static constexpr const char* kCoderKeyRacePlayers = "3";
    static constexpr const char* kCoderKeyRewards = "4";
    static constexpr const char* kCoderKeyWillFailIfExitForced = "5";

    RaceRound(RaceRoundCfg* cfg, int winNum, int loseNum);      // opponents depend on the rounds won and lost before
    explicit RaceRound(lumaro2d::LMCoder* coder);
    ~RaceRound() override;
    void initPlayers(int winNum, int loseNum);
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;      // a level that was left by force counts as failed
    bool isCoderNeed() override;
    void coderCompleted() override;

    virtual RaceChallengeType getType() const { return type; }
    virtual int getRoundID() const { return roundID; }
    RaceRoundCfg* getRaceRoundCfg();                            // null when the configuration has no such round
    int getLevels();                                            // the length of the race; 0 without configuration

    // By id: 1 is the player, 2 to 5 are the opponents. Null when there is none.
    const engine::Map<int, RacePlayer*>& getRacePlayers() const { return players; }
    RacePlayer* getRacePlayer(int id) const { return players.at(id); }
    RacePlayer* getRacePlayerYou() const;
    RacePlayer* getRacePlayerRanking(int ranking) const;
    RacePlayer* getRacePlayerRankingDisplayAlert(int ranking) const;        // whom the dialog last showed at this place
    engine::Vector<RacePlayer*> getRankingPlayers() const;                  // sorted by place

    bool isFinished() const;
    bool isWin() const;
    bool hasRewardToClaim() const { return !claimedRewards && isWin(); }
    void rewardClaimed();
    engine::Vector<Reward*> getRewards(int ranking);            // what this place wins; the first call draws it
    void initRewards();

    // Called when the player has ended a level: every racer has a turn. `force` includes opponents who just had one.
    void levelEnded(bool failed, bool force);
    void checkLevelProgress();                                  // plays the opponents' levels since their last turns
    void setWillFailIfExitForced(bool value);                   // true from a level's first move to its end
    static void checkPlayerRankings(const engine::Vector<RacePlayer*>& racers, int base);      // ranks them from `base` on
    static engine::Vector<RacePlayer*> randomPlayers(engine::Vector<RacePlayer*> racers);

    // Compares the racers with what the race dialog showed last.
    bool isSynedAlert() const;
    bool hasNewPlayerFinishedAlert() const;
    bool isRankingBoxDisplayChanged() const;                    // a place that wins has another racer now

private:
    template <class Turn> void takeTurns(Turn turn);
    bool isKnownRace() const;
    int getPrizePlaces() const;

    RaceChallengeType type;
    int roundID = 1;
    engine::RefPtr<RaceRoundCfg> cfg;
    bool claimedRewards = false;
    engine::Map<int, RacePlayer*> players;
    std::map<int, engine::Vector<Reward*>> rewards;             // by place; empty until they are drawn
    bool willFailIfExitForced = false;
};
