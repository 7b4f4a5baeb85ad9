#pragma once

#include "race/LiveEventData.h"
#include "race/RaceChallenge.h"
#include "race/RacePlayer.h"
#include "race/RaceRound.h"
#include "race/RaceTypes.h"
#include "services/save/UserData.h"
#include "tests/records/RecordsTest.h"

// A fixture with a player who has reached the level from which races open. The airship race has two rounds, with the
// ids 7 and then 3. The motor race has one round. Place n of a round pays n x 100 coins.
class RaceTest : public RecordsTest {
protected:
    static constexpr const char* kPrizes =
        R"("Rewards": {"1": [{"ID": 3, "Num": 100}], "2": [{"ID": 3, "Num": 200}], "3": [{"ID": 3, "Num": 300}]})";

    RaceTest() {
        writeRaces(R"({"1": [{"RoundID": 7, "Levels": 3, #}, {"RoundID": 3, "Levels": 4, #}],
                       "2": [{"RoundID": 1, "Levels": 3, #}]})");
        setServerTime(kNoon);
        user()->setUnlockLevel(100);
        DataManager::saveUserData();
    }

    // Writes the races, with the prizes in place of every "#".
    void writeRaces(std::string json) {
        for (size_t at; (at = json.find('#')) != std::string::npos;) json.replace(at, 1, kPrizes);
        writePack("RaceChallengeCfg.bin", json);
        DataConfig::reset();
    }

    static RaceChallenge* race() { return user()->getRaceChallenge(); }

    static RaceRound* joinRace() {
        race()->checkOpen();
        race()->joinNextRace();
        return race()->getRaceRound();
    }

    // Lets the first event pass and joins the second one, which is a motor race.
    RaceRound* joinMotorRace() {
        race()->checkOpen();
        pass(3 * kDay + 1);
        race()->checkClose();
        pass(kDay);
        return joinRace();
    }

    // Plays levels from the start dialog to the end.
    static void playLevels(int count, bool failed) {
        for (int i = 0; i < count; ++i) {
            LiveEventData play;
            play.setRaceRound(race()->getRaceRound());
            play.levelMoved(nullptr);
            if (failed) play.levelFailed(nullptr);
            else play.levelCompleted(nullptr);
        }
    }

    static void moveRacer(RacePlayer* racer, int levels) {
        for (int i = 0; i < levels; ++i) racer->doLevelEnded(false, race()->getRaceRound()->getLevels());
    }

    // Lets the player win the round and claim the prize.
    static void winRound() {
        moveRacer(race()->getRaceRound()->getRacePlayerYou(), race()->getRaceRound()->getLevels());
        race()->getRaceRound()->rewardClaimed();
    }
};
