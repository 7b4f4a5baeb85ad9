#include <functional>

#include "race/PlayerAbilityCfg.h"
#include "race/RaceChallengeCfg.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RaceTest.h"

using namespace engine;
using namespace lumaro2d;

TEST_F(RaceTest, EventsOfBothKindsTakeTurnsWithADayBetween) {
    for (auto type : {kRaceAirship, kRaceMotor, kRaceAirship}) {
        race()->checkOpen();
        EXPECT_EQ(race()->getRaceChallengeType(), type);
        EXPECT_EQ(race()->getLeftTime(), 3 * kDay);
        pass(3 * kDay);
        race()->checkClose();
        EXPECT_TRUE(race()->isOpenAndActive());                 // the event runs to its last second
        pass(1);
        EXPECT_TRUE(race()->isFinished());
        race()->checkClose();
        EXPECT_FALSE(race()->isOpen());
        race()->save(true);
        restart();
        pass(kDay - 2);
        EXPECT_TRUE(race()->isInCoolTime());
        race()->checkOpen();
        EXPECT_FALSE(race()->isOpen());
        pass(1);
    }
}

TEST_F(RaceTest, TooEarlyInTheGameNoEventOpens) {
    user()->setUnlockLevel(79);
    race()->checkOpen();
    EXPECT_FALSE(race()->isOpen());
    EXPECT_EQ(joinRace(), nullptr);
    user()->setUnlockLevel(80);
    race()->checkOpen();
    EXPECT_TRUE(race()->isOpen());
}

TEST_F(RaceTest, ALostRoundThatThePackNoLongerHasCantBeReplayed) {
    joinRace();
    for (int id : {2, 3, 4}) moveRacer(race()->getRaceRound()->getRacePlayer(id), 3);
    EXPECT_FALSE(race()->isFinished());
    race()->save(true);
    writeRaces(R"({"1": [{"RoundID": 3, "Levels": 4, #}]})");
    restart();
    EXPECT_TRUE(race()->isFinished());
}

TEST_F(RaceTest, AnEventEndsWithItsLastRoundAndTheCoolTimeBeginsThen) {
    std::vector<std::string> reports;
    const auto note = [&](const std::string& what, auto... numbers) {
        reports.push_back(what);
        ((reports.back() += " " + std::to_string(numbers)), ...);
    };
    static constexpr const char* kAnalytics = "Analysis/ThinkingAnalytics/TAManager";
    JavaBridge::provide(kAnalytics, "raceBegin", [&](int type, int status, int id) {
        note("begin", type, status, id);
    });
    JavaBridge::provide(kAnalytics, "raceEnd", [&](int type, int status, int id, int place) {
        note("end", type, status, id, place);
    });

    joinRace();
    race()->joinNextRace();                                     // does nothing, as the round still runs
    for (int id : {2, 3, 4}) moveRacer(race()->getRaceRound()->getRacePlayer(id), 3);
    EXPECT_FALSE(race()->getRaceRound()->isWin());
    EXPECT_EQ(race()->getNextRaceRoundCfg()->getRoundID(), 7);
    race()->joinNextRace();
    winRound();
    EXPECT_FALSE(race()->isFinished());
    race()->joinNextRace();
    EXPECT_TRUE(race()->isLastRaceRound(race()->getRaceRound()));
    pass(kHour);
    winRound();
    EXPECT_TRUE(race()->isAllRaceComplete());
    EXPECT_EQ(joinRace()->getRoundID(), 3);                     // still the last round
    race()->checkClose();
    EXPECT_EQ(reports, (std::vector<std::string>{"begin 1 1 0", "begin 1 2 7", "begin 1 3 7", "begin 1 2 3",
                                                 "end 1 5 3 1"}));
    pass(kDay - 1);
    race()->checkOpen();
    EXPECT_FALSE(race()->isOpen());
    pass(1);
    race()->checkOpen();
    EXPECT_TRUE(race()->isOpen());
}

TEST_F(RaceTest, WinnersMeetExpertsUntilTheNextEvent) {
    writeRaces(R"({"1": [{"RoundID": 1, "Levels": 3, #}, {"RoundID": 2, "Levels": 3, #}, {"RoundID": 3, "Levels": 3, #}],
                   "2": [{"RoundID": 1, "Levels": 3, #}]})");
    const auto hasExpert = [] {
        const auto& racers = race()->getRaceRound()->getRacePlayers();
        return std::any_of(racers.begin(), racers.end(), [](const auto& entry) {
            return entry.second->getAbility() == kRaceExpert;
        });
    };
    joinRace();
    EXPECT_FALSE(hasExpert());
    for (int won = 0; won < 2; ++won) {
        winRound();
        race()->joinNextRace();
    }
    EXPECT_TRUE(hasExpert());
    pass(3 * kDay + 1);
    race()->checkClose();
    pass(kDay);
    joinRace();
    EXPECT_FALSE(hasExpert());
}

TEST_F(RaceTest, APrizeThatWaitsKeepsTheEventOpen) {
    joinRace();
    moveRacer(race()->getRaceRound()->getRacePlayerYou(), 3);
    pass(9 * kDay);
    race()->checkClose();
    race()->save(true);
    restart();
    EXPECT_TRUE(race()->hasRewardToClaim());
    EXPECT_FALSE(race()->isFinished());
    race()->joinNextRace();
    EXPECT_TRUE(race()->isInRaceRound());
    race()->getRaceRound()->rewardClaimed();
    race()->checkClose();
    EXPECT_FALSE(race()->isOpen());
    race()->checkOpen();                                        // it ended six days ago
    EXPECT_TRUE(race()->isOpen());
}

TEST_F(RaceTest, AClockSetBackEndsTheEventButNotTheWaitForTheNext) {
    race()->checkOpen();
    setBack(10);
    EXPECT_TRUE(race()->isOpenAndActive());
    EXPECT_EQ(race()->getLeftTime(), 3 * kDay + 10);
    setBack(1);
    EXPECT_EQ(race()->getLeftTime(), 0);
    EXPECT_EQ(race()->getEndDate(), 0);
    race()->checkClose();
    EXPECT_FALSE(race()->isOpen());
    pass(4 * kDay + 10);
    race()->checkOpen();
    EXPECT_FALSE(race()->isOpen());
    pass(1);
    race()->checkOpen();
    EXPECT_TRUE(race()->isOpen());
}

TEST_F(RaceTest, APackThatLostARaceEndsTheEventButNotTheNextOne) {
    joinRace();
    winRound();
    race()->save(true);
    writeRaces(R"({"1": [{"RoundID": 9, "Levels": 3, #}]})");
    restart();
    EXPECT_EQ(joinRace()->getRoundID(), 7);                     // still the old round, which the pack has no longer
    EXPECT_TRUE(race()->isFinished());
    pass(3 * kDay + 1);
    race()->checkClose();
    pass(kDay);
    EXPECT_EQ(joinRace(), nullptr);                             // there is no motor race at all
    EXPECT_TRUE(race()->isOpenAndActive());
    pass(3 * kDay + 1);
    race()->checkClose();
    pass(kDay);
    EXPECT_EQ(joinRace()->getRoundID(), 9);
}

TEST_F(RaceTest, APackIsReadAsFarAsItIsSound) {
    const auto cfg = RefPtr<RaceChallengeCfg>::adopt(new RaceChallengeCfg(parse(R"({
        "1": [4, {"RoundID": 5, "Levels": "12", "Rewards": {"2": [1, {"ID": "82", "Num": 2}, {}], "1": 3}},
              {"RoundID": 2}, {"RoundID": 9}], "2": 4, "x": []})")));
    EXPECT_EQ(cfg->getRaceCfg(kRaceMotor), nullptr);
    EXPECT_EQ(cfg->getRaceRoundCfg(kRaceMotor, 5), nullptr);
    const RaceCfg* airship = cfg->getRaceCfg(kRaceAirship);
    RaceRoundCfg* first = airship->getFirstRaceRoundCfg();
    EXPECT_EQ(first->getLevels(), 12);
    EXPECT_EQ(first->getRewardBox(1), nullptr);
    ASSERT_EQ(first->getRewardBox(2)->getRewards().size(), 2);
    EXPECT_EQ(first->getRewardBox(2)->getRewards().at(0)->getNum(), 2);

    RaceRoundCfg* second = airship->getNextRaceRoundCfg(first);
    EXPECT_EQ(second->getRoundID(), 2);                         // their order counts, not their ids
    EXPECT_EQ(airship->getNextRaceRoundCfg(airship->getNextRaceRoundCfg(second)), nullptr);
    EXPECT_TRUE(airship->isFirstRaceRound(5));
    EXPECT_TRUE(airship->isLastRaceRound(9));
}

TEST_F(RaceTest, EveryStepOfTheEventIsToBeSaved) {
    const struct {
        const char* name;
        std::function<void()> step;
    } cases[] = {
        {"opened", [] { race()->checkOpen(); }},
        {"joined", [] { race()->joinNextRace(); }},
        {"the end was shown", [] { race()->addDisplayNumToClose(); }},
        {"closed", [] { pass(4 * kDay); race()->checkClose(); }},
    };
    for (const auto& c : cases) {
        race()->coderCompleted();
        c.step();
        EXPECT_TRUE(race()->isCoderNeed()) << c.name;
    }
}
