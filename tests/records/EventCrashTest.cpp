// Kills the game between any two writes of an event that changes several records.

#include <functional>

#include "events/dailybonus/DailyBonusData.h"
#include "events/roulette/RouletteData.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMVersion.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "race/LiveEventData.h"
#include "race/RaceChallenge.h"
#include "race/RaceRound.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/StoryData.h"
#include "services/analytics/TATypes.h"
#include "services/config/GameConstants.h"
#include "services/save/CoinData.h"
#include "services/save/ProfileData.h"
#include "services/save/UpdateData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RecordsTest.h"
#include "tests/support/Disk.h"

using namespace engine;
using namespace lumaro2d;

// Most of these events pay coins or jewels. Some also pay a head frame, which is saved in another file, that of the
// profile.
class EventCrashTest : public RecordsTest {
protected:
    EventCrashTest() {
        const std::string furniture = R"({"buildingID": 1, "Slots": [{"ID": 0}, {"ID": 1, "Price": 10, "Skins":
            {"1": {"ID": 1}}}], "Rewards": {"1": [{"ID": 3, "Num": 40}, {"ID": 101, "Num": 1}]}})";
        writePack("Rooms/RoomPack1.bin", R"({"3": )" + furniture + R"(, "4": )" + furniture + "}");
        writePack("Buildings/BuildingPack1.bin", R"({"1": {"Type": 1, "Rooms": [3, 4]}})");
        writePack("RaceChallengeCfg.bin",
                  R"({"1": [{"RoundID": 1, "Levels": 1, "Rewards": {"1": [{"ID": 3, "Num": 100}]}}]})");
        writePack("Config.bin", R"({"story": {"StoryBuilding": [{"Type": 1, "BuildingIDs": [1]}]},
            "DailyBonus": {"1": {}, "3": {"1": {"3": 1, "101": 1}}, "4": {}},
            "RouletteBonus": [{"3": 5}, {"3": 50, "101": 1}],
            "TreasureChallenge": [{"ID": 1, "Key": 2, "Rewards": [{"ID": 3, "Num": 60}]}],
            "CupChallenge": [{"Level": 1, "Medal": 0, "Jewels": 500}]})");
        DataConfig::shareInstance()->decrypt();
    }

    static TreasureChallenge* treasure() { return user()->getTreasureChallenge(); }
    static RaceRound* round() { return user()->getRaceChallenge()->getRaceRound(); }
    static RoomData* room() { return user()->getStoryData()->getCurrentRoomData(); }

    // Starts with a new player, for whom every event still has something to pay.
    void startOver() {
        startAnew();
        Random::seed(1);
        user()->setUnlockLevel(kGameTotalLevelNum + 1);
        user()->getCoinData()->reward(10, false);
        user()->getUpdateData()->didUpdateVersion(LMVersion::create("1.2"), LMVersion::create("1.3"));
        treasure()->checkOpen();
        treasure()->rewardKey(2);
        user()->getRaceChallenge()->checkOpen();
        user()->getRaceChallenge()->joinNextRace();
        room()->updateAllUnlockSlotStatus();
        DataManager::saveDataManager();
    }

    static void buySlot() { ASSERT_TRUE(room()->buySlot(1)); }

    static void spin() {
        DisplayedRewardCounts bigBonus;
        user()->getRouletteData()->claimSpin(1, bigBonus);
    }

    static void winLevel(LevelScene scene) {
        GameData* play = GameData::create(LevelData::create(LevelCfg::create(7, parse("{}")), scene), nullptr);
        play->getLiveEventData()->setRaceRound(round());
        play->levelWin();
    }

    // Pays a prize as the screens do: they add the rewards, and `mark` only notes in the record that it was taken.
    static void pay(const Vector<Reward*>& rewards, const std::function<void()>& mark) {
        for (Reward* reward : rewards) user()->addBonus(reward, kTABonusLevel);
        mark();
        DataManager::saveTogether();
    }

    // What the files hold of the records that these events change.
    static std::string describePlayer() {
        restart();
        LMCoding* records[] = {user(), user()->getStoryData(), user()->getProfileData(), user()->getDailyBonusData(),
                               user()->getUpdateData(), treasure(), user()->getRaceChallenge()};
        std::string text;
        for (LMCoding* record : records) text += describe(LMCoder::getEncodeObjectDictionary(record)) + "\n";
        for (int id : {3, 4}) {
            if (RoomData* known = user()->getStoryData()->getRoomData(id)) text += describe(known->encodeWithDictionary());
        }
        return text;
    }
};

TEST_F(EventCrashTest, AnEventIsSavedWholeOrNotAtAll) {
    Vector<Reward*> jewels;
    jewels.add(Reward::create(kRewardJewels, 100));
    const struct {
        const char* name;
        std::function<void()> prepare, happen;
    } events[] = {
        {"the last slot of a room, which opens the next", [] {}, buySlot},
        {"a room's bonus", buySlot, [] { room()->claimCurrentBonus(); }},
        {"the daily bonus", [] {}, [] { user()->getDailyBonusData()->claimReward(); }},
        {"the wheel's fifth spin, which opens the box", [] { for (int i = 0; i < 4; ++i) spin(); }, spin},
        {"a level won in a race", [] {}, [] { winLevel(kLevelSceneMain); }},
        {"a level won in the treasure challenge", [] {}, [] { winLevel(kLevelSceneTreasure); }},
        {"a race's prize",
         [] {
             winLevel(kLevelSceneMain);
             round()->getRewards(1);                            // drawn and saved when the race dialog shows them
         },
         [] { pay(round()->getRewards(1), [] { round()->rewardClaimed(); }); }},
        {"a treasure box", [] { treasure()->getBoxData()->getRewards(); },       // saved as soon as they are drawn
         [] { pay(treasure()->getBoxData()->getRewards(), [] { treasure()->enterNextBox(); }); }},
        {"the cup's prize", [] {}, [&] { pay(jewels, [] { treasure()->didClaimCup(); }); }},
        {"the update's reward", [] {},
         [&] { pay(jewels, [] { user()->getUpdateData()->didCollectUpdateRewared(); }); }},
    };
    for (const auto& event : events) {
        const auto begin = [&] {
            startOver();
            event.prepare();
        };
        begin();
        const std::string before = describePlayer();
        event.happen();
        const std::string after = describePlayer();
        EXPECT_NE(before, after) << event.name;

        int writes = 0;
        for (; begin(), Disk::endAfter(writes, event.happen); ++writes) {
            const std::string found = describePlayer();
            EXPECT_TRUE(found == before || found == after)
                << event.name << ", after write " << writes << "\n" << before << "\n" << found << "\n" << after;
        }
        EXPECT_EQ(describePlayer(), after) << event.name;
        EXPECT_GT(writes, 3) << event.name;
    }
}

TEST_F(EventCrashTest, AnEventThatCantBeSavedIsSavedWithTheNext) {
    startOver();
    const std::string before = describePlayer();
    Disk::unwritableFile = folder.getPath() + "ready.txt";    // the list of the event's files
    user()->getDailyBonusData()->claimReward();
    EXPECT_EQ(describePlayer(), before);
    user()->getDailyBonusData()->claimReward();
    Disk::unwritableFile.clear();
    EXPECT_TRUE(DataManager::saveTogether());
    restart();
    EXPECT_EQ(user()->getDailyBonusData()->getDailyBonusIndex(), 2);
    EXPECT_TRUE(user()->getProfileData()->isHeadFrameUnlocked(101));
}
