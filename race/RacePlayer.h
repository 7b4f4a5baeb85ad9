#pragma once

#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"

enum RaceChallengeType : int;
enum RacePlayerAbility : int;

// One racer of a round: the player or a simulated opponent. When the player ends a level, the player moves and every
// opponent has a turn; opponents also play while the game is closed. The record also keeps the levels and the place
// that the race dialog ("Alert") and the main screen's race button ("Item") showed last, to animate from there.
class RacePlayer : public lumaro2d::LMCoding {
public:
    enum PlayerType : int {
        kPlayerYou = 0,
        kPlayerOpponent = 1,
    };

    RacePlayer(RaceChallengeType type, int roundID, PlayerType playerType);
    explicit RacePlayer(lumaro2d::LMCoder* coder);
    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;

    RaceChallengeType getRaceType() const { return raceType; }
    int getRoundID() const { return roundID; }
    PlayerType getPlayerType() const { return playerType; }
    int getRaceTrackID() const { return raceTrackID; }          // the lane, 1 to 5; also the racer's id
    void setRaceTrackID(int value);
    HeadType getAvatarID() const;                               // the player's own head and frame are in the profile
    HeadFrameType getFrameID() const;

    bool isFinished() const { return finished; }
    int getLevels() const { return levels; }
    int getRanking() const { return ranking; }
    void setRanking(int value);
    RacePlayerAbility getAbility() const { return ability; }
    void setAbility(RacePlayerAbility value);

    int getLevelsDisplayAlert() const { return levelsShownByAlert; }
    int getRankingDisplayAlert() const { return rankingShownByAlert; }
    // The levels that the racer lost by a failure since the dialog last showed it; 0 for none.
    int getLevelsFailbackAlert() const { return fellBackFrom; }
    bool isSynedAlert() const;
    void synAlert();

    int getLevelsDisplayItem() const { return levelsShownByItem; }
    int getRankingDisplayItem() const { return rankingShownByItem; }
    bool isSynedItem() const;
    void synItem();

    // These three return whether the racer may have moved. `levelEnded` is called for every racer when the player has
    // won or `failed` a level. Opponents skip it shortly after their last turn, unless `force` is set.
    bool levelEnded(bool failed, int raceLevels, bool force);
    bool checkLevelProgress(int raceLevels);                    // plays an opponent's levels since its last turn
    bool doLevelEnded(bool failed, int raceLevels);             // counts one level that the racer won or `failed`

private:
    template <class Visit> void eachSavedField(Visit visit);
    int countLevelsSinceLastTurn(int raceLevels) const;
    void markServerTime();
    bool playLevels(int count, int raceLevels);
    bool takeLiveTurn(int raceLevels);

    RaceChallengeType raceType;
    int roundID;
    PlayerType playerType;
    int raceTrackID = 1;
    int avatarID = 1;
    int frameID = 1;
    bool finished = false;
    int levels = 0;
    int fellBackFrom = 0;
    int levelsShownByAlert = 0;
    int levelsShownByItem = 0;
    int ranking = 0;
    int rankingShownByAlert = 0;
    int rankingShownByItem = 0;
    RacePlayerAbility ability;
    double levelEndedTime = 0;              // server time of the last turn; 0: not known
    double lastLiveTurnTime = 0;            // device time of the last turn while the game ran; 0: none yet
    int missLevelNum = 0;                   // turns that the opponent has skipped and may make up for
};
