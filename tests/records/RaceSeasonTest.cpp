#include "services/save/CoinData.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RaceTest.h"

using namespace engine;
using namespace lumaro2d;

// A player who races for most of a year, wins two levels of three, kills the game now and then, leaves prizes for
// later and changes the device's clock. For a month the pack lacks the airship race's first round, then its second.
class RaceSeasonTest : public RaceTest {
protected:
    static bool chance(int percent) { return Random::between(1, 100) <= percent; }
    static int coins() { return user()->getCoinData()->getCoinsReal(); }

    // Opens and closes the event, as the main screen does when it comes back.
    void refresh() {
        if (race()->isFinished()) race()->addDisplayNumToClose();
        if (race()->getDisplayNumToClose() > 2) race()->checkClose();
        const bool wasOpen = race()->isOpen();
        race()->checkOpen();
        events += race()->isOpen() && !wasOpen;
        if (race()->hasRewardToClaim() && chance(80)) claim();
        if (race()->isOpenAndActive()) race()->joinNextRace();
        race()->save(true);
    }

    void claim() {
        RaceRound* round = race()->getRaceRound();
        const int place = round->getRacePlayerYou()->getRanking();
        if (round->getRaceRoundCfg()) due += 100 * place;
        user()->addRewards(round->getRewards(place), 1, true);
        round->rewardClaimed();
        DataManager::saveDataManager();
        EXPECT_EQ(coins(), due);
        EXPECT_EQ(++claims, wins);
    }

    void playLevel() {
        if (!race()->isInRaceRound()) return;
        race()->getRaceRound()->checkLevelProgress();
        LiveEventData play;
        play.setRaceRound(race()->getRaceRound());
        if (play.getRaceRound()->isFinished()) return;          // opponents were faster
        play.levelMoved(nullptr);
        if (chance(5)) return restart();
        if (chance(66)) play.levelCompleted(nullptr);
        else play.levelFailed(nullptr);
        wins += play.getRaceRound()->isWin();
    }

    static void checkPlaces() {
        if (!race()->getRaceRound()) return;
        int place = 0;
        bool allFinished = true;
        for (const RacePlayer* racer : race()->getRaceRound()->getRankingPlayers()) {
            EXPECT_EQ(racer->getRanking(), ++place);
            EXPECT_LE(racer->isFinished(), allFinished) << "behind one who still races";
            allFinished = racer->isFinished();
        }
        EXPECT_EQ(place, 5);
    }

    int events = 0, wins = 0, claims = 0, due = 0;
};

TEST_F(RaceSeasonTest, EveryWonRoundIsPaidOnceAndTheNextEventComes) {
    for (int day = 0; day < 300 && !HasFailure(); ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        if (day == 100) writeRaces(R"({"1": [{"RoundID": 3, "Levels": 4, #}], "2": [{"RoundID": 1, "Levels": 3, #}]})");
        if (day == 130) writeRaces(R"({"1": [{"RoundID": 7, "Levels": 3, #}], "2": [{"RoundID": 1, "Levels": 3, #}]})");
        if (chance(5)) setDeviceClock(Clock::now() + Random::between(-2, 2) * kDay);
        for (int session = 0; session < 3; ++session) {
            refresh();
            for (int level = Random::between(0, 6); level > 0; --level) {
                playLevel();
                checkPlaces();
                pass(Random::between(60, 300));
            }
            if (chance(50)) restart();
            pass(Random::between(4, 8) * kHour);
        }
    }
    if (race()->hasRewardToClaim()) claim();
    EXPECT_EQ(claims, wins);
    EXPECT_GT(events, 50);
    EXPECT_GT(wins, 50);
}
