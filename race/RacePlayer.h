#pragma once

#include "framework/archive/LMCoding.h"
#include "services/config/GameTypes.h"

enum RaceChallengeType : int;
enum RacePlayerAbility : int;

// One racer of a round: the player, who moves with each level that was played, or an opponent, who takes a turn then,
// too, and goes on while the game is closed. It also keeps which levels and place the race dialogs (Alert) and the
// main screen's race button (Item) have shown last, so that they can animate from there.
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
    int getRaceTrackID() const { return raceTrackID; }          // 1 to 5, also the racer's id in its round
    void setRaceTrackID(int value);
    HeadType getAvatarID() const;                               // the player's head and frame are those of the profile
    HeadFrameType getFrameID() const;

    bool isFinished() const { return finished; }
    int getLevels() const { return levels; }
    int getRanking() const { return ranking; }
    void setRanking(int value);
    RacePlayerAbility getAbility() const { return ability; }
    void setAbility(RacePlayerAbility value);

    int getLevelsDisplayAlert() const { return levelsShownByAlert; }
    int getRankingDisplayAlert() const { return rankingShownByAlert; }
    int getLevelsFailbackAlert() const { return fellBackFrom; }     // levels lost by a failure since the dialog showed; or 0
    bool isSynedAlert() const;
    void synAlert();

    int getLevelsDisplayItem() const { return levelsShownByItem; }
    int getRankingDisplayItem() const { return rankingShownByItem; }
    bool isSynedItem() const;
    void synItem();

    // Takes the turn after a level that the player has won or `failed`. An opponent takes it only some time after its
    // last one, unless `force` is set. This and the next two tell whether the race has changed.
    bool levelEnded(bool failed, int raceLevels, bool force);
    bool checkLevelProgress(int raceLevels);                    // plays what an opponent has done meanwhile
    bool doLevelEnded(bool failed, int raceLevels);             // counts one level, won or failed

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
    double lastLiveTurnTime = 0;            // device time; 0: none in this run
    int missLevelNum = 0;                   // turns that the opponent has skipped and may make up for
};
