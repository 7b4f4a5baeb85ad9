#include "services/save/ScrewBatteryData.h"

#include "tests/services/SaveTest.h"

class ScrewBatteryTest : public SaveTest {
protected:
    ScrewBatteryData battery;
};

TEST_F(ScrewBatteryTest, ALevelCostsTenPointsThatComeBack) {
    EXPECT_TRUE(battery.use());
    EXPECT_EQ(battery.getBatteryReal(), 90);
    pass(3 * 180 + 20);
    battery.updateBattery();
    EXPECT_EQ(battery.getBatteryReal(), 93);
    EXPECT_EQ(battery.getDisplayNextBatteryTime(), 160);
    pass(1800);
    battery.updateBattery();
    EXPECT_TRUE(battery.isFullReal());
}

TEST_F(ScrewBatteryTest, NinePointsAreNotEnough) {
    for (int i = 0; i < 10; ++i) EXPECT_TRUE(battery.use());
    pass(9 * 180);
    EXPECT_FALSE(battery.use());
    EXPECT_EQ(battery.getBatteryReal(), 9);
    pass(180);
    EXPECT_TRUE(battery.use());
}

TEST_F(ScrewBatteryTest, AFlyingPointReachesTheCounter) {
    battery.use();
    Reward point(kRewardScrewBattery, 1);
    battery.changeToDisplayTemp();
    battery.addDisplayRewardTemp(&point);
    battery.reward(1, true, false);
    EXPECT_EQ(battery.getDispalyNum(), 90);
    battery.rewardTemp(1, true);
    EXPECT_EQ(battery.getDispalyNum(), 91);
    battery.finishDisplayRewardTemp(&point);
    EXPECT_EQ(battery.getDispalyNum(), battery.getBatteryReal());
}
