#include "race/PlayerAbilityCfg.h"

#include <algorithm>
#include <initializer_list>

#include "framework/date/LMDate.h"
#include "framework/date/LMDateOnline.h"
#include "framework/values/LMRandom.h"
#include "race/RaceTypes.h"

using namespace lumaro2d;

static constexpr int kOpponents = 4;
static constexpr float kEarlyPartOfRace = 0.35f;

static bool isKnown(RacePlayerAbility ability) { return ability >= kRaceExpert && ability <= kRaceBad; }

// Rates

// For each ability the rate in a motor race, then the one in an airship race.
using Rates = float[kRaceBad + 1][2];

static constexpr Rates kFailRates = {
    {PlayerAbilityCfg::kLevelFailRateForExpertMotor, PlayerAbilityCfg::kLevelFailRateForExpertAirship},
    {PlayerAbilityCfg::kLevelFailRateForProMotor, PlayerAbilityCfg::kLevelFailRateForProAirship},
    {PlayerAbilityCfg::kLevelFailRateForGoodMotor, PlayerAbilityCfg::kLevelFailRateForGoodAirship},
    {PlayerAbilityCfg::kLevelFailRateForNormalMotor, PlayerAbilityCfg::kLevelFailRateForNormalAirship},
    {PlayerAbilityCfg::kLevelFailRateForBadMotor, PlayerAbilityCfg::kLevelFailRateForBadAirship},
};

static constexpr Rates kMissRates = {
    {PlayerAbilityCfg::kLevelMissRateForExpertMotor, PlayerAbilityCfg::kLevelMissRateForExpertAirship},
    {PlayerAbilityCfg::kLevelMissRateForProMotor, PlayerAbilityCfg::kLevelMissRateForProAirship},
    {PlayerAbilityCfg::kLevelMissRateForGoodMotor, PlayerAbilityCfg::kLevelMissRateForGoodAirship},
    {PlayerAbilityCfg::kLevelMissRateForNormalMotor, PlayerAbilityCfg::kLevelMissRateForNormalAirship},
    {PlayerAbilityCfg::kLevelMissRateForBadMotor, PlayerAbilityCfg::kLevelMissRateForBadAirship},
};

static constexpr Rates kConsecutiveRates = {
    {PlayerAbilityCfg::kLevelConsecutiveRateForExpertMotor, PlayerAbilityCfg::kLevelConsecutiveRateForExpertAirship},
    {PlayerAbilityCfg::kLevelConsecutiveRateForProMotor, PlayerAbilityCfg::kLevelConsecutiveRateForProAirship},
    {PlayerAbilityCfg::kLevelConsecutiveRateForGoodMotor, PlayerAbilityCfg::kLevelConsecutiveRateForGoodAirship},
    {PlayerAbilityCfg::kLevelConsecutiveRateForNormalMotor, PlayerAbilityCfg::kLevelConsecutiveRateForNormalAirship},
    {PlayerAbilityCfg::kLevelConsecutiveRateForBadMotor, PlayerAbilityCfg::kLevelConsecutiveRateForBadAirship},
};

static float getRate(const Rates& rates, RaceChallengeType type, RacePlayerAbility ability) {
    return rates[isKnown(ability) ? ability : kRaceNormal][type == kRaceMotor ? 0 : 1];
}

float PlayerAbilityCfg::getLevelFailRate(RaceChallengeType type, RacePlayerAbility ability) {
    return getRate(kFailRates, type, ability);
}

float PlayerAbilityCfg::getLevelMissRate(RaceChallengeType type, RacePlayerAbility ability) {
    return getRate(kMissRates, type, ability);
}

float PlayerAbilityCfg::getLevelConsecutiveRate(RaceChallengeType type, RacePlayerAbility ability) {
    return getRate(kConsecutiveRates, type, ability);
}

// While the game is closed

struct Pace {
    int levelTimeEarly;
    int levelTime;
    int mostLevels;
};

static constexpr Pace kPaces[] = {
    {PlayerAbilityCfg::kAutoPlayLevelTimeForExpertEarly, PlayerAbilityCfg::kAutoPlayLevelTimeForExpert,
     PlayerAbilityCfg::kAutoPlayLevelMaxNumForExpert},
    {PlayerAbilityCfg::kAutoPlayLevelTimeForProEarly, PlayerAbilityCfg::kAutoPlayLevelTimeForPro,
     PlayerAbilityCfg::kAutoPlayLevelMaxNumForPro},
    {PlayerAbilityCfg::kAutoPlayLevelTimeForGoodEarly, PlayerAbilityCfg::kAutoPlayLevelTimeForGood,
     PlayerAbilityCfg::kAutoPlayLevelMaxNumForGood},
    {PlayerAbilityCfg::kAutoPlayLevelTimeForNormalEarly, PlayerAbilityCfg::kAutoPlayLevelTimeForNormal,
     PlayerAbilityCfg::kAutoPlayLevelMaxNumForNormal},
    {PlayerAbilityCfg::kAutoPlayLevelTimeForBadEarly, PlayerAbilityCfg::kAutoPlayLevelTimeForBad,
     PlayerAbilityCfg::kAutoPlayLevelMaxNumForBad},
};
static constexpr Pace kUnknownPace = {1200, 1200, 25};

int PlayerAbilityCfg::getLevelNumFromEndedTime(double levelEndedTime, RacePlayerAbility ability, int levels,
                                               int raceLevels) {
    if (levelEndedTime == 0 || !LMDateOnline::isUpdated()) return 0;
    const double elapsed = LMDateOnline::serverDate()->getSecondsSince1970() - levelEndedTime;
    const bool isEarly = raceLevels >= 1 && float(levels) / float(raceLevels) < kEarlyPartOfRace;
    if (elapsed <= (isEarly ? kAutoPlayStartMinTimeEarly : kAutoPlayStartMinTime)) return 0;

    const Pace& pace = isKnown(ability) ? kPaces[ability] : kUnknownPace;
    const int levelTime = isEarly ? pace.levelTimeEarly : pace.levelTime;
    return int(std::min(elapsed / levelTime, double(pace.mostLevels)));
}

// The opponents of a round

// Draws a strength. The limits are cumulative chances, beginning with expert: `{0.7f, 1}` means expert in 70 % and pro
// in 30 % of all cases. Strengths without a limit share the rest evenly.
static RacePlayerAbility pickAbility(std::initializer_list<float> limits) {
    const float roll = LMRandom::random0_1();
    int ability = kRaceExpert;
    for (float limit : limits) {
        if (roll < limit) return RacePlayerAbility(ability);
        ++ability;
    }
    return RacePlayerAbility(LMRandom::randomIntBetween(ability, kRaceBad));
}

// Picks the one strong opponent that a player meets after two won rounds. After more lost rounds it is likely to be
// weaker.
static RacePlayerAbility pickRival(RaceChallengeType type, int loseNum) {
    if (loseNum <= 0) return kRaceExpert;
    if (loseNum == 1) return pickAbility({0.7f, 1});
    if (loseNum < 5) return pickAbility({0.5f, 1});
    if (type != kRaceMotor) return pickAbility({0.1f, 1});
    return loseNum < 10 ? pickAbility({0.05f, 0.6f, 1}) : pickAbility({0.01f, 0.3f, 1});
}

static RacePlayerAbility pickOpponent(RaceChallengeType type, int winNum, int loseNum, bool hasExpert) {
    if (winNum <= 0) return loseNum <= 0 ? pickAbility({0, 0.03f}) : pickAbility({0, 0.005f, 0.105f});
    if (winNum == 1) return loseNum < 3 ? pickAbility({0.03f, 0.13f}) : pickAbility({0.01f, 0.06f});
    if (loseNum <= 0) return pickAbility({});

    const bool isMotor = type == kRaceMotor;
    const float expert = hasExpert ? (isMotor ? 0.005f : 0.01f) : (isMotor ? 0.03f : 0.05f);
    const float pro = isMotor ? 0.05f : 0.1f;
    return pickAbility({expert, expert + pro});
}

std::vector<RacePlayerAbility> PlayerAbilityCfg::createPlayerAbility(RaceChallengeType type, int winNum, int loseNum) {
    std::vector<RacePlayerAbility> abilities;
    if (winNum >= 2) abilities.push_back(pickRival(type, loseNum));
    while (abilities.size() < kOpponents) {
        const bool hasExpert = std::count(abilities.begin(), abilities.end(), kRaceExpert) > 0;
        abilities.push_back(pickOpponent(type, winNum, loseNum, hasExpert));
    }
    return abilities;
}
