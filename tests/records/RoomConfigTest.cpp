#include <gtest/gtest.h>

#include "rooms/config/BuildingCfg.h"
#include "rooms/config/RoomCfg.h"
#include "rooms/config/SkinCfg.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"
#include "tests/records/RecordsTest.h"

using namespace engine;
using namespace lumaro2d;

class RoomConfigTest : public RecordsTest {
protected:
    static RefPtr<RoomCfg> read(const std::string& json) { return RefPtr<RoomCfg>::adopt(new RoomCfg(1, parse(json))); }
};

TEST_F(RoomConfigTest, ARoomIsWrittenAsItWasRead) {
    const std::string json =
        R"({"Rewards":{"10":[{"ID":2,"Num":5}],"5":[{"ID":3,"Num":100},{"ID":21,"Num":1}]},)"
        R"("Sid1":1,"Sid2":2,"Sid3":5,"Sid33":3,"Sid66":4,"Slots":[{"Frame":3,"FrameOffset":"0.00,-33.75","ID":2,)"
        R"("Name":"Sofa","Pos":"337.50,675.00","PreIDs":"4,0","Price":1200,"Skins":{"1":{"Get":1,"GetNum":1,"ID":1,)"
        R"("SkinItems":{"1":{"Display":2,"ID":1,"Pos":"16.20,0.00","ZOrder":7},"3":{"AniDelay":0.5,"Display":1,)"
        R"("FinishAni":3,"ID":3,"PackID":4,"Pos":"0.00,0.00","ResScale":0.5,"Share720P":1,"ShareSkin":2,)"
        R"("ShowAfterSlot":5,"ShowBeforeSlot":6,"ZOrder":-1}}}},"TypeID":8,"Unchangeable":4}],"buildingID":1})";
    const auto room = read(json);
    EXPECT_EQ(describe(room->getCfgDic()), json);

    const auto* slot = room->getSlotCfgs().at(2);
    EXPECT_EQ(slot->getPosition(), Vec2(100, 200));             // 1620 pixels are 480 points
    EXPECT_EQ(slot->getPreIDs(), (std::vector{4, 0}));
    const auto* skin = slot->getSkinCfgs().at(1);
    EXPECT_EQ(skin->getMajorSkinItem(), skin->getSkinItem(1));
    EXPECT_EQ(skin->getMinorSkinItemCfgs().size(), 1);
    EXPECT_EQ(slot->getSkinOldCfg(), nullptr);
}

TEST_F(RoomConfigTest, DamagedPiecesFallBackToDefaults) {
    const auto room = read(R"({"Slots": [5, {"ID": 1}, {"ID": 1, "Pos": ",7", "PreIDs": "", "Skins": []},
                               {"ID": 3, "Pos": "3.375,", "FrameOffset": 5}],
                                 "Rewards": {"4": [], "5": 7, "6": [null]}})");
    ASSERT_EQ(room->getSlotCfgs().size(), 2);
    EXPECT_TRUE(room->getSlotCfgs().at(1)->getPreIDs().empty());
    EXPECT_EQ(room->getSlotCfgs().at(3)->getPosition(), Vec2(1, 0));
    EXPECT_EQ(room->getBigRewardSlot(), 6);
    EXPECT_EQ(RefPtr<RoomCfg>::adopt(new RoomCfg(1, nullptr))->getNoConstantSlotCount(), 0);
}

TEST_F(RoomConfigTest, TheBonusBoxesFollowFromTheThresholds) {
    const std::string slots = forEachID(range(0, 10), R"({"ID": #})");
    const struct {
        const char* thresholds;
        int small, big;
    } cases[] = {{"", 10, 0}, {R"("7": [{}])", 10, 7}, {R"("10": [{}], "5": [{}])", 5, 10},
                 {R"("10": [{}], "20": [{}])", 20, 20}};
    for (const auto& c : cases) {
        const auto room = read("{\"Slots\": [" + slots + "], \"Rewards\": {" + c.thresholds + "}}");
        EXPECT_EQ(room->getNoConstantSlotCount(), 10);
        EXPECT_EQ(room->getSmallRewardSlot(), c.small) << c.thresholds;
        EXPECT_EQ(room->getBigRewardSlot(), c.big) << c.thresholds;
    }
}

TEST_F(RoomConfigTest, ABuildingKnowsTheOrderOfItsRooms) {
    auto* source = parse(R"({"Type": 1, "Rooms": [4, "x", 6, 5]})");
    const auto building = RefPtr<BuildingCfg>::adopt(new BuildingCfg(2, source));
    EXPECT_EQ(building->getFirstRoomID(), 4);
    EXPECT_EQ(building->getNextRoomID(4), 6);
    EXPECT_EQ(building->getNextRoomID(5), 0);
    EXPECT_EQ(building->getNextRoomID(9), 0);
    EXPECT_EQ(building->getIndexOfRoomID(5), 2);
    EXPECT_EQ(building->getIndexOfRoomID(9), -1);
    EXPECT_TRUE(building->isLastRoomID(5));
}
