#include "rooms/progress/StoryData.h"

#include "rooms/config/RoomCfg.h"
#include "rooms/config/StoryBuildingCfg.h"
#include "rooms/progress/BuildingData.h"
#include "rooms/progress/RoomData.h"
#include "rooms/progress/SkinDataLM.h"
#include "rooms/progress/SlotData.h"
#include "rooms/progress/StoryBuilding.h"
#include "rooms/story/ScenarioCfg.h"
#include "rooms/story/ScenarioData.h"
#include "rooms/story/ScenarioStepCfg.h"
#include "services/save/CoinData.h"
#include "services/save/FileConfig.h"
#include "services/save/JewelData.h"
#include "services/save/UserData.h"
#include "tests/records/RecordsTest.h"
#include "tests/support/Disk.h"

using namespace engine;
using namespace lumaro2d;

// The first building has three rooms, the second building one. Every room has three slots to furnish, for 10 coins
// each. Slot 2 can be bought once slot 1 has a new style, and slot 3 always has the style of slot 1. A bonus box opens
// after slot 1 and another one after slot 3.
class StoryTest : public RecordsTest {
protected:
    StoryTest() { writeStory({1, 2, 3}); }

    // Writes the packs. `rooms` are the rooms of the first building. The second building always has room 4.
    void writeStory(const std::vector<int>& rooms) {
        const std::string skins =
            R"("Skins": {"0": {"ID": 0}, "1": {"ID": 1}, "2": {"ID": 2, "Get": 1, "GetNum": 1}}})";
        const std::string furniture = R"("Slots": [{"ID": 0}, {"ID": 1, "Price": 10, "PreIDs": "0,77", )" + skins
            + R"(, {"ID": 2, "Price": 10, "PreIDs": "1", )" + skins
            + R"(, {"ID": 3, "Price": 10, "Unchangeable": 1, )" + skins
            + R"(], "Rewards": {"1": [{"ID": 2, "Num": 1}], "3": [{"ID": 2, "Num": 100}]}})";
        writePack("Rooms/RoomPack1.bin", "{" + forEachID(rooms, R"("#": {"buildingID": 1, )" + furniture)
            + R"(, "4": {"buildingID": 2, )" + furniture + "}");
        writePack("Buildings/BuildingPack1.bin", R"({"1": {"Type": 1, "Rooms": [)" + forEachID(rooms, "#")
            + R"(]}, "2": {"Type": 1, "Rooms": [4]}})");
        writePack("Config.bin", R"({"story": {"StoryBuilding": [{"Type": 1, "BuildingIDs": [1, 2]}]}})");
    }

    static StoryData* story() { return DataManager::currentUser()->getStoryData(); }
    static RoomData* room() { return story()->getCurrentRoomData(); }
    static int coins() { return DataManager::currentUser()->getCoinData()->getCoinsReal(); }
    static int jewels() { return DataManager::currentUser()->getJewelData()->getJewelsReal(); }

    static void earnCoins(int count) { DataManager::currentUser()->getCoinData()->reward(count, false); }

    // Buys a slot and chooses its first style, as the build screen does.
    static void furnish(int slot) {
        room()->updateAllUnlockSlotStatus();
        ASSERT_TRUE(room()->buySlot(slot));
        if (slot != 3) room()->chooseSkin(slot, 1, false);
    }
    static void furnishRoom() {
        earnCoins(30);
        for (int slot : {1, 2, 3}) furnish(slot);
    }
    static void enterNextRoom() {
        story()->setCurrentRoomData(story()->getUnlockedRoomData(kStoryBuildingMain));
        story()->save();
    }
};

TEST_F(StoryTest, AWholeStoryIsFurnishedWhateverMomentTheGameEndsAt) {
    for (int number = 1; number <= 4; ++number) {
        ASSERT_EQ(room()->getID(), number);
        earnCoins(30);
        for (int slot : {1, 2, 3}) {
            furnish(slot);
            restart();
            EXPECT_EQ(room()->getCurrentBuyedSlot(false), slot);
            EXPECT_EQ(room()->getSlot(slot)->getSelectSkinID(), 1);
            while (room()->currentBonusSlotCanClaim()) {
                room()->claimCurrentBonus();
                restart();
            }
        }
        EXPECT_TRUE(room()->isRoomFinished());
        EXPECT_EQ(coins(), 0);
        EXPECT_EQ(jewels(), number * 101);
        EXPECT_EQ(story()->getUnlockedMainRoomID(), std::min(number + 1, 4));
        EXPECT_EQ(story()->getShowRoomNew(), number < 4 ? number + 1 : 4);
        enterNextRoom();
    }
    EXPECT_TRUE(story()->getStoryBuilding(kStoryBuildingMain)->getBuildingData(2)->isAllRoomComplete());

    // A player who visits a room of the first building is still there after the next start.
    EXPECT_TRUE(story()->isBeforeUnlockedRoom(kStoryBuildingMain, 1, 3));
    story()->setCurrentRoomData(story()->getRoomData(2));
    story()->save();
    restart();
    EXPECT_EQ(room()->getID(), 2);
    EXPECT_TRUE(room()->isUnlock());
}

TEST_F(StoryTest, ASlotWaitsUntilThoseBeforeItHaveANewStyle) {
    auto* later = room()->getSlot(2);
    room()->updateAllUnlockSlotStatus();
    EXPECT_EQ(room()->getSlot(1)->getSlotStatus(), kSlotUnlocked);      // slot 0, the room itself, blocks no slot
    earnCoins(30);
    EXPECT_FALSE(room()->buySlot(2));
    room()->chooseSkin(1, 1, false);
    EXPECT_EQ(room()->getSlot(1)->getSelectSkinID(), SlotData::kNoSkin);        // the slot isn't bought yet
    EXPECT_TRUE(room()->buySlot(1));
    EXPECT_FALSE(room()->buySlot(1));
    for (int skin : {SlotData::kNoSkin, 0, 1}) {
        room()->chooseSkin(1, skin, false);
        EXPECT_EQ(later->getSlotStatus(), skin == 1 ? kSlotUnlocked : kSlotLocked) << skin;
    }
    EXPECT_EQ(coins(), 20);
    EXPECT_FALSE(room()->buySlot(99));
    DataManager::currentUser()->getCoinData()->use(15, false);
    EXPECT_FALSE(room()->buySlot(2));
    EXPECT_EQ(coins(), 5);
}

TEST_F(StoryTest, ACopyFollowsItsSlotAndADeliveredStyleStays) {
    furnishRoom();
    auto* copy = room()->getSlot(3);
    EXPECT_EQ(copy->getSelectSkinID(), 1);
    EXPECT_FALSE(room()->getSlot(1)->getSkinDataLMs().at(2)->isGet());
    room()->chooseSkin(1, 2, true);
    EXPECT_EQ(copy->getSelectSkinID(), 2);
    restart();
    EXPECT_EQ(room()->getSlot(3)->getSelectSkinID(), 2);
    EXPECT_TRUE(room()->getSlot(1)->getSkinDataLMs().at(2)->isGet());
    EXPECT_FALSE(room()->getSlot(2)->getSkinDataLMs().at(2)->isGet());
}

TEST_F(StoryTest, OnlyTheLastRoomUnlockedOpensTheNext) {
    furnishRoom();
    enterNextRoom();
    EXPECT_EQ(room()->getID(), 2);
    story()->checkNextRoom(kStoryBuildingMain);                 // room 2 isn't finished
    EXPECT_EQ(story()->getUnlockedMainRoomID(), 2);
    EXPECT_TRUE(story()->isBeforeUnlockedRoom(kStoryBuildingMain, 1, 1));
    EXPECT_FALSE(story()->isBeforeUnlockedRoom(kStoryBuildingMain, 1, 2));
    EXPECT_FALSE(story()->isBeforeUnlockedRoom(kStoryBuildingMain, 2, 4));
    EXPECT_TRUE(story()->isUnlockedRoom(kStoryBuildingMain, 1, 2));
}

TEST_F(StoryTest, AnUnclaimedBoxIsPaidOnceAndNotBeforeItsTime) {
    room()->claimCurrentBonus();
    EXPECT_EQ(jewels(), 0);
    furnishRoom();
    for (int i = 0; i < 5; ++i) room()->claimCurrentBonus();
    EXPECT_EQ(jewels(), 101);
    EXPECT_EQ(room()->getCurrentBonusSlot(), 4);                // the number of slots: no box is left
    EXPECT_TRUE(room()->isRewardClaimed(3));
}

TEST_F(StoryTest, ARoomThatThePackLostComesBackWithIt) {
    for (int i = 0; i < 2; ++i) {
        furnishRoom();
        enterNextRoom();
    }
    story()->setCurrentRoomData(story()->getRoomData(2));
    DataManager::sharedInstance()->saveDataManager();

    writeStory({1, 3});
    restartWithNewPacks();
    EXPECT_EQ(room()->getID(), 3);
    furnishRoom();                                              // writes the file that holds room 2, too

    writeStory({1, 2, 3});
    restartWithNewPacks();
    ASSERT_NE(story()->getRoomData(2), nullptr);
    EXPECT_TRUE(story()->getRoomData(2)->isRoomFinished());
    EXPECT_TRUE(story()->getRoomData(3)->isRoomFinished());
}

TEST_F(StoryTest, ASlotAndAStyleThatThePackLostComeBackWithIt) {
    furnishRoom();
    room()->chooseSkin(2, 2, true);
    writePack("Rooms/RoomPack1.bin", R"({"1": {"buildingID": 1, "Slots": [{"ID": 2, "Skins": {"1": {"ID": 1}}}]}})");
    restartWithNewPacks();
    EXPECT_TRUE(story()->saveRoom(1));

    writeStory({1, 2, 3});
    restartWithNewPacks();
    EXPECT_TRUE(story()->getRoomData(1)->isRoomFinished());
    const auto* slot = story()->getRoomData(1)->getSlot(2);
    EXPECT_EQ(slot->getSelectSkinID(), 2);
    EXPECT_TRUE(slot->getSkinDataLMs().at(2)->isGet());
}

TEST_F(StoryTest, TheStoryGoesOnWhenThePackLostTheLastRoomUnlocked) {
    furnishRoom();
    enterNextRoom();
    DataManager::sharedInstance()->saveDataManager();

    writeStory({1, 3});
    restartWithNewPacks();
    ASSERT_NE(room(), nullptr);
    EXPECT_EQ(room()->getID(), 1);
    story()->checkNextRoom(kStoryBuildingMain);                 // as the build screen does when it opens
    EXPECT_EQ(story()->getUnlockedMainRoomID(), 3);

    writeStory({2});                                            // only a room before room 3 remains
    restartWithNewPacks();
    ASSERT_NE(room(), nullptr);
    EXPECT_EQ(room()->getID(), 2);

    writePack("Rooms/RoomPack1.bin", "{}");                     // a pack that can't be read costs no progress
    restartWithNewPacks();
    EXPECT_EQ(room(), nullptr);
    EXPECT_GT(story()->getUnlockedMainRoomID(), 1);
}

TEST_F(StoryTest, ADamagedRoomFileIsReplacedByItsBackup) {
    furnishRoom();
    const std::string file = FileConfig::getUserRoomFilePath(1);
    Files::writeText(file, "damaged");
    restart();
    EXPECT_TRUE(room()->isRoomFinished());
    EXPECT_EQ(Files::readText(file), "damaged");
    EXPECT_TRUE(story()->saveRoom(1));
    EXPECT_NE(Files::readText(file), "damaged");
    EXPECT_FALSE(Files::exists(FileConfig::getUserRoomFilePath(2)));
}

TEST_F(StoryTest, ARoomThatCantBeWrittenIsWrittenWithTheNextSave) {
    earnCoins(10);
    room()->updateAllUnlockSlotStatus();
    Disk::unwritableFile = FileConfig::getUserRoomFilePath(1);
    EXPECT_TRUE(room()->buySlot(1));
    EXPECT_FALSE(story()->saveRoom(1));
    Disk::unwritableFile.clear();
    DataManager::saveDataManager();
    restart();
    EXPECT_EQ(coins(), 0);
    EXPECT_TRUE(room()->getSlot(1)->isActive());
}

TEST_F(StoryTest, ARoomThatCantBeReadForAMomentIsNeitherLostNorPaidAgain) {
    furnishRoom();
    restart();
    earnCoins(10);
    Disk::hasTooManyOpenFiles = true;
    RoomData* shown = room();
    shown->updateAllUnlockSlotStatus();
    Disk::hasTooManyOpenFiles = false;
    EXPECT_FALSE(shown->buySlot(1));
    EXPECT_EQ(coins(), 10);
    EXPECT_TRUE(story()->saveRoom(1));
    restart();
    EXPECT_TRUE(room()->isRoomFinished());
}

TEST_F(StoryTest, ANewPlayersStoryHasNothingToSave) {
    EXPECT_EQ(room()->getID(), 1);
    story()->save();
    EXPECT_FALSE(Files::exists(FileConfig::getStoryDataFilePath()));
    story()->setShowRoomNew(0);
    EXPECT_FALSE(story()->isCoderNeed());
}

// Scenes

TEST_F(StoryTest, AStepKnowsWhoStandsAndSpeaks) {
    auto* scenario = ScenarioCfg::create(parse(R"({"ID": 7, "Steps": [{"ID": 1, "tk": "old"}, 5,
        {"ID": 1, "tk": "hello", "fr": "1,4", "lr": "3", "lri": 2, "rr3": 4, "rrm3": 6}, {"ID": 2, "fr": "4,1"},
        {"ID": 3, "fr": "2,,5"}, {"ID": 4, "fr": ""}, {"ID": 5}]})"));
    EXPECT_EQ(scenario->getScenarioID(), 7);
    const auto& steps = scenario->getAllSteps();
    ASSERT_EQ(steps.size(), 5);
    auto* first = steps.at(1);
    EXPECT_EQ(first->getTextKey(), "hello");
    EXPECT_EQ(first->getLeftRole(), 3);
    EXPECT_EQ(first->getLeftRoleIndex(), 2);
    EXPECT_EQ(first->getRightRole3(), kRoleWide);
    EXPECT_EQ(first->getRightRoleMoveType3(), 6);
    EXPECT_EQ(first->getRightRoleMoveType(), 1);
    EXPECT_TRUE(first->isRolePlayIn(kRoleWide));
    EXPECT_TRUE(first->isFocusRole(4));
    EXPECT_TRUE(first->isSameFocus(steps.at(2)));
    EXPECT_FALSE(first->isSameFocus(steps.at(3)));
    EXPECT_FALSE(first->isSameFocus(nullptr));
    EXPECT_EQ(steps.at(3)->getFocusRoles(), (std::vector{2, 0, 5}));
    EXPECT_TRUE(steps.at(4)->isSameFocus(steps.at(5)));
}

TEST_F(StoryTest, EverySceneUpToTheHighestCountsAsPlayed) {
    auto* scenes = DataManager::currentUser()->getScenarioData();
    EXPECT_FALSE(scenes->getScenarioPlayed(kScenarioOpening));
    scenes->setScenarioPlayed(ScenarioID(7));
    scenes->setScenarioPlayed(ScenarioID(5));
    DataManager::saveUserData();
    restart();
    scenes = DataManager::currentUser()->getScenarioData();
    EXPECT_TRUE(scenes->getScenarioPlayed(ScenarioID(7)));
    EXPECT_FALSE(scenes->getScenarioPlayed(ScenarioID(8)));
}
