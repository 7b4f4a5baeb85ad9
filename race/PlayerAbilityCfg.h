#pragma once

#include <vector>

enum RaceChallengeType : int;

// How strong a simulated opponent plays. Save files hold the numbers.
enum RacePlayerAbility : int {
    kRaceExpert = 0,
    kRacePro = 1,
    kRaceGood = 2,
    kRaceNormal = 3,
    kRaceBad = 4,
};

// The strengths of simulated opponents: which ones a player meets, how fast they play while the game is closed, and how
// often they fail a level or skip a turn. An opponent has a turn whenever the player ends a level. Times are seconds.
class PlayerAbilityCfg {
public:
    static constexpr float kPlayLevelMinTime = 130;             // between two turns of one opponent

    // While the game is closed, an opponent plays one level per level time, but nothing in an absence that is shorter
    // than the start time. "Early" times are for about the first third of its race.
    static constexpr int kAutoPlayStartMinTimeEarly = 900;
    static constexpr int kAutoPlayStartMinTime = 1200;
    static constexpr int kAutoPlayLevelTimeForExpertEarly = 900;
    static constexpr int kAutoPlayLevelTimeForExpert = 1200;
    static constexpr int kAutoPlayLevelTimeForProEarly = 1200;
    static constexpr int kAutoPlayLevelTimeForPro = 1800;
    static constexpr int kAutoPlayLevelTimeForGoodEarly = 1500;
    static constexpr int kAutoPlayLevelTimeForGood = 2700;
    static constexpr int kAutoPlayLevelTimeForNormalEarly = 1800;
    static constexpr int kAutoPlayLevelTimeForNormal = 3600;
    static constexpr int kAutoPlayLevelTimeForBadEarly = 2700;
    static constexpr int kAutoPlayLevelTimeForBad = 18000;

    // The most levels that an opponent plays in one absence of the player.
    static constexpr int kAutoPlayLevelMaxNumForExpert = 25;
    static constexpr int kAutoPlayLevelMaxNumForPro = 15;
    static constexpr int kAutoPlayLevelMaxNumForGood = 8;
    static constexpr int kAutoPlayLevelMaxNumForNormal = 5;
    static constexpr int kAutoPlayLevelMaxNumForBad = 3;

    // Chances to fail a level.
    static constexpr float kLevelFailRateForExpertMotor = 0.08f;
    static constexpr float kLevelFailRateForProMotor = 0.15f;
    static constexpr float kLevelFailRateForGoodMotor = 0.2f;
    static constexpr float kLevelFailRateForNormalMotor = 0.3f;
    static constexpr float kLevelFailRateForBadMotor = 0.5f;
    static constexpr float kLevelFailRateForExpertAirship = 0.1f;
    static constexpr float kLevelFailRateForProAirship = 0.2f;
    static constexpr float kLevelFailRateForGoodAirship = 0.4f;
    static constexpr float kLevelFailRateForNormalAirship = 0.5f;
    static constexpr float kLevelFailRateForBadAirship = 0.7f;

    // Chances to skip a turn.
    static constexpr float kLevelMissRateForExpertMotor = 0.45f;
    static constexpr float kLevelMissRateForProMotor = 0.45f;
    static constexpr float kLevelMissRateForGoodMotor = 0.5f;
    static constexpr float kLevelMissRateForNormalMotor = 0.6f;
    static constexpr float kLevelMissRateForBadMotor = 0.8f;
    static constexpr float kLevelMissRateForExpertAirship = 0.05f;
    static constexpr float kLevelMissRateForProAirship = 0.1f;
    static constexpr float kLevelMissRateForGoodAirship = 0.2f;
    static constexpr float kLevelMissRateForNormalAirship = 0.3f;
    static constexpr float kLevelMissRateForBadAirship = 0.5f;

    // Chances to make up for a skipped turn with one more level at the next turn.
    static constexpr float kLevelConsecutiveRateForExpertMotor = 0.6f;
    static constexpr float kLevelConsecutiveRateForProMotor = 0.4f;
    static constexpr float kLevelConsecutiveRateForGoodMotor = 0.35f;
    static constexpr float kLevelConsecutiveRateForNormalMotor = 0.3f;
    static constexpr float kLevelConsecutiveRateForBadMotor = 0.2f;
    static constexpr float kLevelConsecutiveRateForExpertAirship = 0.7f;
    static constexpr float kLevelConsecutiveRateForProAirship = 0.5f;
    static constexpr float kLevelConsecutiveRateForGoodAirship = 0.4f;
    static constexpr float kLevelConsecutiveRateForNormalAirship = 0.3f;
    static constexpr float kLevelConsecutiveRateForBadAirship = 0.2f;

    // The strengths of the four opponents, by the rounds of this event that the player has won and lost.
    static std::vector<RacePlayerAbility> createPlayerAbility(RaceChallengeType type, int winNum, int loseNum);

    // How many levels an opponent has played since `levelEndedTime`, the server time of its last turn (0: not known).
    // `levels` are those it had won by then, `raceLevels` is the length of the race.
    static int getLevelNumFromEndedTime(double levelEndedTime, RacePlayerAbility ability, int levels, int raceLevels);

    static float getLevelFailRate(RaceChallengeType type, RacePlayerAbility ability);
    static float getLevelMissRate(RaceChallengeType type, RacePlayerAbility ability);
    static float getLevelConsecutiveRate(RaceChallengeType type, RacePlayerAbility ability);
};
