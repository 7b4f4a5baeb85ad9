#include "race/RacePlayer.h"

#include <cstdlib>
#include <filesystem>

#include "race/PlayerAbilityCfg.h"
#include "tests/records/RaceTest.h"

using namespace engine;
using namespace lumaro2d;

// Opponents on their own, without a round.
class RacePlayerTest : public RecordsTest {
protected:
    static RefPtr<RacePlayer> makeOpponent(RaceChallengeType type, RacePlayerAbility ability) {
        const auto racer = RefPtr<RacePlayer>::adopt(new RacePlayer(type, 1, RacePlayer::kPlayerOpponent));
        racer->setAbility(ability);
        return racer;
    }

    static double serverTime() { return LMDateOnline::serverDate()->getSecondsSince1970(); }
};

TEST_F(RacePlayerTest, AnAbsenceBringsLevelsByStrengthAndPartOfTheRace) {
    setServerTime(kNoon);
    const struct {
        double absence;
        int ability, levels, raceLevels, expected;
    } cases[] = {
        {900, kRaceExpert, 0, 10, 0}, {901, kRaceExpert, 0, 10, 1}, {1200, kRaceExpert, 9, 10, 0},
        {1201, kRaceExpert, 9, 10, 1}, {36000, kRaceExpert, 9, 10, 25}, {36000, kRacePro, 9, 10, 15},
        {36000, kRaceGood, 9, 10, 8}, {9000, kRaceGood, 9, 10, 3}, {9000, kRaceGood, 0, 10, 6},
        {3599, kRaceNormal, 9, 10, 0}, {3601, kRaceNormal, 9, 10, 1}, {3601, kRaceNormal, 0, 10, 2},
        {17999, kRaceBad, 9, 10, 0}, {18001, kRaceBad, 9, 10, 1}, {9 * kDay, kRaceBad, 9, 10, 3},
        {3601, kRaceNormal, 3, 10, 2}, {3601, kRaceNormal, 7, 20, 1}, {3601, kRaceNormal, 0, 0, 1},
        {-5000, kRaceExpert, 0, 10, 0}, {5000, 9, 0, 10, 4}, {1e12, kRaceExpert, 0, 10, 25},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(PlayerAbilityCfg::getLevelNumFromEndedTime(serverTime() - c.absence, RacePlayerAbility(c.ability),
                                                             c.levels, c.raceLevels), c.expected)
            << c.absence << " " << c.ability << " " << c.levels;
    }
    EXPECT_EQ(PlayerAbilityCfg::getLevelNumFromEndedTime(0, kRaceExpert, 0, 10), 0);
}

TEST_F(RacePlayerTest, TheServersTimeMovesOpponentsAndTheDevicesClockDoesNot) {
    setServerTime(kNoon);
    const auto racer = makeOpponent(kRaceAirship, kRaceExpert);
    setDeviceClock(kNoon + 9 * kDay);
    EXPECT_FALSE(racer->checkLevelProgress(1000));
    EXPECT_EQ(racer->getLevels(), 0);
    setDeviceClock(kNoon);
    pass(6 * kHour);
    EXPECT_TRUE(racer->checkLevelProgress(1000));
    const int levels = racer->getLevels();
    EXPECT_GT(levels, 10);                                      // 24 were played, some of them lost
    EXPECT_FALSE(racer->checkLevelProgress(1000));              // the same time counts once
    EXPECT_EQ(racer->getLevels(), levels);
}

// Runs in a process of its own, to which no server has told the time yet.
TEST_F(RacePlayerTest, OpponentsWaitForTheServersTime) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto raceWithoutTime = [this] {
        const auto racer = makeOpponent(kRaceAirship, kRaceExpert);
        pass(9 * kDay);
        bool isRight = !racer->checkLevelProgress(1000) && racer->getLevels() == 0;
        setServerTime(kNoon + 9 * kDay);
        isRight = isRight && !racer->checkLevelProgress(1000);          // its time counts from here
        pass(6 * kHour);
        isRight = isRight && racer->checkLevelProgress(1000) && racer->getLevels() > 10;
        std::filesystem::remove_all(folder.getPath());
        std::_Exit(isRight ? 0 : 1);
    };
    EXPECT_EXIT(raceWithoutTime(), testing::ExitedWithCode(0), "");
}

TEST_F(RacePlayerTest, AnOpponentTakesOneTurnInSomeTime) {
    setServerTime(kNoon);
    const auto racer = makeOpponent(kRaceAirship, kRaceExpert);
    const auto playTurns = [&](int count, double pause, bool force) {
        const int before = racer->getLevels();
        for (int i = 0; i < count; ++i) {
            racer->levelEnded(true, 1000, force);
            pass(pause);
        }
        return racer->getLevels() - before;
    };
    EXPECT_LE(playTurns(100, 1, false), 1);
    pass(130);
    EXPECT_GT(playTurns(100, 130, false), 70);                  // an expert skips few turns and fails few levels
    EXPECT_GT(playTurns(100, 0, true), 70);
    setBack(kDay);                                              // the player sets the clock back, and gains nothing
    EXPECT_GT(playTurns(100, 130, false), 70);
}

TEST_F(RacePlayerTest, AFailedLevelCostsAMotorRacerEverything) {
    const auto racer = makeOpponent(kRaceMotor, kRaceNormal);
    const auto win = [&](int count) { for (int i = 0; i < count; ++i) racer->doLevelEnded(false, 20); };
    EXPECT_TRUE(racer->doLevelEnded(true, 20));
    win(9);
    racer->doLevelEnded(true, 20);
    win(7);
    racer->doLevelEnded(true, 20);
    EXPECT_EQ(racer->getLevels(), 0);
    EXPECT_EQ(racer->getLevelsFailbackAlert(), 9);
    racer->synAlert();
    EXPECT_TRUE(racer->isSynedAlert());

    const auto airship = makeOpponent(kRaceAirship, kRaceNormal);
    airship->doLevelEnded(false, 20);
    EXPECT_FALSE(airship->doLevelEnded(true, 20));
    EXPECT_EQ(airship->getLevels(), 1);
}

TEST_F(RacePlayerTest, OpponentsSuitThePlayersResults) {
    const struct {
        RaceChallengeType type;
        int won, lost;
        float shares[5];                                        // share of each strength among the four opponents, experts first
    } cases[] = {
        {kRaceAirship, 0, 0, {0, 0.03f, 0.323f, 0.323f, 0.323f}},
        {kRaceMotor, 0, 1, {0, 0.005f, 0.1f, 0.4475f, 0.4475f}},
        {kRaceAirship, 1, 2, {0.03f, 0.1f, 0.29f, 0.29f, 0.29f}},
        {kRaceMotor, 1, 3, {0.01f, 0.05f, 0.3133f, 0.3133f, 0.3133f}},
        {kRaceAirship, 2, 0, {0.4f, 0.15f, 0.15f, 0.15f, 0.15f}},
        {kRaceAirship, 3, 1, {0.191f, 0.15f, 0.22f, 0.22f, 0.22f}},
        {kRaceMotor, 2, 7, {0.034f, 0.175f, 0.33f, 0.23f, 0.23f}},
        {kRaceMotor, 2, 12, {0.024f, 0.11f, 0.405f, 0.23f, 0.23f}},
        {kRaceAirship, 5, 5, {0.058f, 0.3f, 0.214f, 0.214f, 0.214f}},
    };
    constexpr int kRounds = 10000;
    for (const auto& c : cases) {
        int counts[5] = {};
        for (int i = 0; i < kRounds; ++i) {
            const auto abilities = PlayerAbilityCfg::createPlayerAbility(c.type, c.won, c.lost);
            ASSERT_EQ(abilities.size(), 4u);
            for (auto ability : abilities) ++counts[ability];
        }
        for (int ability = 0; ability < 5; ++ability) {
            EXPECT_NEAR(counts[ability] / (4.0f * kRounds), c.shares[ability], 0.01f)
                << c.won << " won, " << c.lost << " lost, strength " << ability;
        }
        EXPECT_EQ(counts[0] == 0, c.shares[0] == 0);
    }
}
