#include <algorithm>
#include <functional>

#include "events/dailybonus/DailyBonusData.h"
#include "events/roulette/RouletteData.h"
#include "events/treasure/TCBoxData.h"
#include "events/treasure/TreasureChallenge.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryData.h"
#include "services/config/GameConstants.h"
#include "services/save/CoinData.h"
#include "services/save/UserData.h"
#include "services/save/rewards/Reward.h"
#include "tests/records/RecordsTest.h"

using namespace engine;
using namespace lumaro2d;

// A player who comes nearly every day, claims the daily bonus, spins the wheel, wins a treasure level and buys
// furniture in any order, closes the game at any time, travels and changes the device's clock. All prizes are coins,
// so their number shows whether something was paid twice or not at all.
class MonthsOfPlayTest : public RecordsTest {
protected:
    static constexpr int kPrice = 60;                   // the price of every slot

    MonthsOfPlayTest() {
        const std::string slots = forEachID(range(1, 5), R"({"ID": #, "Price": 60, "Skins": {"1": {"ID": 1}}})");
        const auto rooms = range(1, kGameTotalRoomNum);
        const std::string room = R"("#": {"buildingID": 1, "Slots": [{"ID": 0}, )" + slots
            + R"(], "Rewards": {"2": [{"ID": 3, "Num": 7}], "5": [{"ID": 3, "Num": 11}]}})";
        writePack("Rooms/RoomPack1.bin", "{" + forEachID(rooms, room) + "}");
        writePack("Buildings/BuildingPack1.bin", R"({"1": {"Type": 1, "Rooms": [)" + forEachID(rooms, "#") + "]}}");
        writePack("Levels/LevelPack3.bin", "{" + forEachID(range(101, 150), R"("#": {})") + "}");
        writePack("Config.bin", R"({
            "story": {"StoryBuilding": [{"Type": 1, "BuildingIDs": [1]}]},
            "RouletteBonus": [{"3": 1}, {"3": 2}, {"3": 3}, {"3": 9}],
            "TreasureChallenge": [{"ID": 1, "Key": 2, "Medal": 1, "Rewards": [{"ID": 3, "Num": 13}]},
                                  {"ID": 2, "Key": 3, "Medal": 1, "Rewards": [{"ID": 3, "Num": 17}]}],
            "DailyBonus": {"3": {)" + forEachID(range(1, 7), R"("#": {"3": #})") + R"(},
                           "4": {"8": {"3": 10}, "15": {"3": 20}, "22": {"3": 30}, "30": {"3": 40}}}})");
        setServerTime(kNoon);
        DataConfig::shareInstance()->decrypt();
        user()->setUnlockLevel(kGameTotalLevelNum + 1);
        DataManager::saveUserData();
    }

    static int coins() { return user()->getCoinData()->getCoinsReal(); }
    static double serverTime() { return LMDateOnline::serverDate()->getSecondsSince1970(); }
    static bool chance(int percent) { return Random::between(1, 100) <= percent; }

    void claimDailyBonus() {
        static const std::map<int, int> boxes = {{8, 10}, {15, 20}, {22, 30}, {30, 40}};
        auto* bonus = user()->getDailyBonusData();
        bonus->checkShouldResetDailyBonus();
        if (!bonus->checkDailyBonusAvailable()) {
            EXPECT_LT(serverTime() - lastClaim, kDay) << "locked";
            return;
        }
        EXPECT_GT(serverTime(), lastClaim);
        const int day = bonus->getDailyBonusIndex(), ofMonth = bonus->getMonthlyBonusDay() + 1;
        bonus->claimReward();
        expected += day + (boxes.count(ofMonth) > 0 ? boxes.at(ofMonth) : 0);
        lastClaim = serverTime();
        ++claims;
    }

    void spinTheWheel() {
        for (int spin = 0; spin < 2; ++spin) {
            // No spins are left after several visits on one day, which a changed clock makes possible.
            if (user()->getRouletteData()->getTodayWatchVideoForRouletteRemainTimes() == 0) return;
            if (!user()->getRouletteData()->canWatchVideoNow()) pass(kCoolTimeForRoulette);
            EXPECT_TRUE(user()->getRouletteData()->canWatchVideoNow());
            user()->getRouletteData()->checkResetFinishCount();
            DisplayedRewardCounts bigBonus;
            expected += user()->getRouletteData()->claimSpin(RouletteData::randomBonus(), bigBonus)->getNum();
            if (!bigBonus.empty()) expected += 9;
        }
    }

    // Plays as the treasure room does, with a level that is always won.
    void playTreasureLevel() {
        auto* treasure = user()->getTreasureChallenge();
        if (!treasure->isOpenAndActive()) treasure->checkClose();
        treasure->checkOpen();
        if (!treasure->isOpen()) return;
        if (treasure->isExpired()) {
            treasure->didClaimCup();
        } else {
            EXPECT_NE(treasure->getLevel(), nullptr);
            treasure->roundCompleted();
            treasure->rewardKey(1);
            treasure->rewardMedal(1);
            ++treasureWins;
        }
        while (treasure->isBoxFinished()) {
            expected += treasure->getBoxData()->getBoxID() == 1 ? 13 : 17;
            keysUsed += treasure->getBoxData()->getKeyNum();
            user()->addRewards(treasure->getBoxData()->getRewards(), 1, true);
            treasure->enterNextBox();
        }
        treasure->save(true);
        DataManager::saveUserData();
    }

    void furnish() {
        auto* story = user()->getStoryData();
        story->checkNextRoom(kStoryBuildingMain);
        story->setCurrentRoomData(story->getUnlockedRoomData(kStoryBuildingMain));
        story->save();
        auto* room = story->getCurrentRoomData();
        room->updateAllUnlockSlotStatus();
        const int slot = room->getCurrentBuyedSlot(false) + 1;
        if (room->buySlot(slot)) {
            expected -= kPrice;
            room->chooseSkin(slot, 1, false);
            ++slotsBought;
        } else {
            EXPECT_TRUE(coins() < kPrice || room->isRoomFinished()) << "locked";
        }
        if (room->currentBonusSlotCanClaim()) {
            expected += room->getCurrentBonusSlot() == 2 ? 7 : 11;
            room->claimCurrentBonus();
        }
    }

    int expected = 0;
    double lastClaim = 0;
    int claims = 0, treasureWins = 0, keysUsed = 0, slotsBought = 0;
};

TEST_F(MonthsOfPlayTest, NothingIsPaidTwiceLostOrLocked) {
    std::vector<std::function<void()>> activities = {[this] { claimDailyBonus(); }, [this] { spinTheWheel(); },
                                                     [this] { playTreasureLevel(); }, [this] { furnish(); }};
    for (int day = 0; day < 300 && !HasFailure(); ++day) {
        SCOPED_TRACE("day " + std::to_string(day));
        if (day == 150) version = "1.4.0";
        if (chance(10)) setDeviceClock(Clock::now() + Random::between(-3, 3) * kDay);
        if (chance(10)) useTimeZone(chance(50) ? "<+09>-9" : "<-10>10");
        if (!chance(90)) pass(kDay);
        std::shuffle(activities.begin(), activities.end(), Random::getGenerator());
        for (const auto& activity : activities) {
            activity();
            if (chance(50)) restart();
            EXPECT_EQ(coins(), expected);
        }
        pass(Random::between(20, 28) * kHour);
    }
    EXPECT_GT(claims, 200);
    EXPECT_GT(treasureWins, 150);
    EXPECT_GT(keysUsed, 140);
    EXPECT_EQ(slotsBought, 5 * kGameTotalRoomNum);
}
