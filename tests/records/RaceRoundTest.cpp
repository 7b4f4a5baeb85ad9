#include "race/RaceRound.h"

#include <set>

#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "race/RaceChallengeCfg.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RaceTest.h"

using namespace engine;
using namespace lumaro2d;

// Rounds on their own, without the event.
class RaceRoundTest : public RaceTest {
protected:
    static RefPtr<RaceRound> makeRound(RaceChallengeType type, const std::string& cfg = R"({"Levels": 3})") {
        const auto round = RefPtr<RaceRoundCfg>::adopt(new RaceRoundCfg(type, parse(cfg)));
        return RefPtr<RaceRound>::adopt(new RaceRound(round, 0, 0));
    }

    // Saves a round and reads it again, as from one start of the game to the next.
    static RefPtr<RaceRound> reload(RaceRound* round) {
        auto* saved = LMCoder::decodeDictionaryToObject(LMCoder::getEncodeObjectDictionary(round));
        return RefPtr<RaceRound>::adopt(new RaceRound(saved));
    }

    static void finish(RaceRound* round, const std::vector<int>& ids) {
        Vector<RacePlayer*> racers;
        for (int id : ids) {
            while (!round->getRacePlayer(id)->isFinished()) round->getRacePlayer(id)->doLevelEnded(false, 3);
            racers.add(round->getRacePlayer(id));
        }
        RaceRound::checkPlayerRankings(racers, 1);
    }

    static std::vector<int> getOrder(RaceRound* round) {
        std::vector<int> ids;
        for (const RacePlayer* racer : round->getRankingPlayers()) ids.push_back(racer->getRaceTrackID());
        return ids;
    }
};

TEST_F(RaceRoundTest, ThreePlacesWinAnAirshipRaceAndOneAMotorRace) {
    const struct {
        RaceChallengeType type;
        std::vector<int> before;                                // who finishes before the player
        bool isOver;
    } cases[] = {{kRaceAirship, {3, 5}, false}, {kRaceAirship, {3, 5, 2}, true}, {kRaceMotor, {}, false},
                 {kRaceMotor, {4}, true}};
    for (const auto& c : cases) {
        const auto round = makeRound(c.type);
        finish(round, c.before);
        EXPECT_EQ(round->isFinished(), c.isOver);
        for (int i = 0; i < 3; ++i) round->levelEnded(false, false);
        EXPECT_EQ(round->getRacePlayerYou()->getLevels(), c.isOver ? 0 : 3);
        EXPECT_EQ(round->hasRewardToClaim(), !c.isOver);
        EXPECT_TRUE(round->isFinished());
    }
}

TEST_F(RaceRoundTest, OpponentsDifferInStrength) {
    std::set<int> strengths;
    for (int i = 0; i < 20; ++i) {
        const auto round = makeRound(kRaceMotor);
        for (const auto& [id, racer] : round->getRacePlayers()) {
            if (racer->getPlayerType() == RacePlayer::kPlayerOpponent) strengths.insert(racer->getAbility());
        }
    }
    EXPECT_GE(strengths.size(), 3u);
}

TEST_F(RaceRoundTest, MoreLevelsLeadAndATieKeepsTheOrder) {
    const auto round = makeRound(kRaceAirship, R"({"Levels": 9})");
    EXPECT_EQ(getOrder(round), (std::vector{1, 2, 3, 4, 5}));
    EXPECT_TRUE(round->isSynedAlert());
    const std::map<int, int> levels = {{2, 1}, {3, 4}, {4, 1}, {5, 4}};
    Vector<RacePlayer*> racers;
    for (const auto& [id, racer] : round->getRacePlayers()) {
        for (int i = 0; levels.count(id) > 0 && i < levels.at(id); ++i) racer->doLevelEnded(false, 9);
        racers.add(racer);
    }
    RaceRound::checkPlayerRankings(RaceRound::randomPlayers(racers), 1);
    EXPECT_EQ(getOrder(round), (std::vector{3, 5, 2, 4, 1}));
    EXPECT_EQ(round->getRacePlayerRanking(2)->getRaceTrackID(), 5);
    EXPECT_EQ(round->getRacePlayerRankingDisplayAlert(2)->getRaceTrackID(), 2);
    EXPECT_TRUE(round->isRankingBoxDisplayChanged());

    // After a restart the dialog still shows these changes as new. The race button doesn't.
    const auto later = reload(round);
    EXPECT_EQ(getOrder(later), getOrder(round));
    EXPECT_FALSE(later->isSynedAlert());
    EXPECT_TRUE(later->getRacePlayer(3)->isSynedItem());
    for (const auto& entry : later->getRacePlayers()) entry.second->synAlert();
    EXPECT_FALSE(later->isRankingBoxDisplayChanged());
}

TEST_F(RaceRoundTest, APrizeIsDrawnOnceWithoutRepeatingABooster) {
    const auto round = makeRound(kRaceAirship, R"({"Levels": 3, "Rewards": {
        "1": [{"ID": 82, "Num": 1}, {"ID": 82, "Num": 2}, {"ID": 82, "Num": 3}, {"ID": 82, "Num": 4},
              {"ID": 65, "Num": 30}, {"ID": 65, "Num": 30}, {"ID": 2, "Num": 50}], "3": []}})");
    const auto kinds = [](RaceRound* from) {
        std::vector<int> list;
        for (const Reward* reward : from->getRewards(1)) list.push_back(reward->getID());
        return list;
    };
    const auto drawn = kinds(round);
    ASSERT_EQ(drawn.size(), 7u);
    EXPECT_EQ(std::set(drawn.begin(), drawn.begin() + 3), (std::set{21, 22, 23}));
    EXPECT_GT(drawn[3], 20);
    EXPECT_LT(drawn[3], 24);
    EXPECT_NE(drawn[4], drawn[5]);
    EXPECT_EQ(round->getRewards(1).at(3)->getNum(), 4);
    EXPECT_TRUE(round->getRewards(2).empty());
    EXPECT_TRUE(round->getRewards(3).empty());
    for (int start = 0; start < 5; ++start) EXPECT_EQ(kinds(reload(round)), drawn);
}

TEST_F(RaceRoundTest, PrizesAreSavedAsSoonAsTheyAreShown) {
    writeRaces(R"({"1": [{"RoundID": 7, "Levels": 3, "Rewards": {"1": [{"ID": 82, "Num": 1}]}}]})");
    joinRace();
    const auto first = race()->getRaceRound()->getRewards(1).at(0)->getID();
    for (int start = 0; start < 5; ++start) {
        restart();
        EXPECT_EQ(race()->getRaceRound()->getRewards(1).at(0)->getID(), first);
    }
}

// Levels that were played

TEST_F(RaceTest, LeavingALevelByForceFailsItOnce) {
    RaceRound* round = joinMotorRace();
    moveRacer(round->getRacePlayerYou(), 2);
    LiveEventData play;
    play.setRaceRound(round);
    play.levelMoved(nullptr);
    for (int start = 0; start < 3; ++start) {
        restart();                                              // the process was killed
        const auto* you = race()->getRaceRound()->getRacePlayerYou();
        EXPECT_EQ(you->getLevels(), 0);
        EXPECT_EQ(you->getLevelsFailbackAlert(), 2);
    }
    race()->save(true);
    playLevels(1, false);
    restart();
    EXPECT_EQ(race()->getRaceRound()->getRacePlayerYou()->getLevels(), 1);
}

TEST_F(RaceTest, LevelsGivenUpAtOnceDontHurryTheOpponents) {
    RaceRound* round = joinRace();
    playLevels(50, true);
    for (const auto& [id, racer] : round->getRacePlayers()) EXPECT_LE(racer->getLevels(), 1) << id;
}

TEST_F(RaceTest, ALevelCountsForTheRoundInWhichItBegan) {
    LiveEventData early, late;
    joinRace();
    late.setRaceRound(race()->getRaceRound());
    early.levelCompleted(nullptr);
    EXPECT_EQ(race()->getRaceRound()->getRacePlayerYou()->getLevels(), 0);
    pass(4 * kDay);                                             // the event is over, but not closed yet
    late.levelCompleted(nullptr);
    EXPECT_EQ(race()->getRaceRound()->getRacePlayerYou()->getLevels(), 1);
    restart();
    EXPECT_EQ(race()->getRaceRound()->getRacePlayerYou()->getLevels(), 1);
    race()->checkClose();
    late.levelCompleted(nullptr);
    EXPECT_EQ(late.getRaceRound()->getRacePlayerYou()->getLevels(), 1);
}

TEST_F(RaceTest, ATreasureLevelAdvancesTheTreasureChallengeAndTheRace) {
    joinRace();
    auto* treasure = user()->getTreasureChallenge();
    auto* game = GameData::create(LevelData::create(1, kLevelSceneTreasure), nullptr);
    game->getLiveEventData()->setRaceRound(race()->getRaceRound());
    const int round = treasure->getRound(), keys = treasure->getKeyNum(), medals = treasure->getMedalNum();
    game->getLiveEventData()->levelFailed(game);
    EXPECT_EQ(treasure->getRound(), round);
    game->getLiveEventData()->levelCompleted(game);
    EXPECT_EQ(treasure->getRound(), round + 1);
    EXPECT_EQ(treasure->getKeyNum(), keys + 1);
    EXPECT_EQ(treasure->getMedalNum(), medals + 1);
    EXPECT_EQ(race()->getRaceRound()->getRacePlayerYou()->getLevels(), 1);
}
