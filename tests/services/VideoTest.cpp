#include "services/save/VideoData.h"

#include "engine/platform/Files.h"
#include "services/save/FileConfig.h"
#include "services/save/UserData.h"
#include "tests/services/SaveTest.h"

using namespace engine;

class VideoTest : public SaveTest {
protected:
    VideoData* video = DataManager::currentUser()->getVideoData();
};

TEST_F(VideoTest, ACountBelongsToItsDay) {
    video->setLastWatchVideoForLivesTime(kNoon);
    video->setTodayWatchVideoForLivesTimes(5);
    EXPECT_EQ(video->getTodayWatchVideoForLivesRemainTimes(), 0);
    EXPECT_EQ(video->getWatchVideoForLivesCoolTime(), 12 * kHour);
    video->save();
    pass(12 * kHour - 1);
    EXPECT_EQ(video->getTodayWatchVideoForLivesRemainTimes(), 0);
    pass(1);
    EXPECT_EQ(video->getTodayWatchVideoForLivesRemainTimes(), 5);
    EXPECT_TRUE(video->isCoderNeed());
}

TEST_F(VideoTest, ACountOfYesterdayStaysThere) {
    video->setLastWatchVideoForLivesTime(kNoon - kDay);
    video->setTodayWatchVideoForLivesTimes(5);
    EXPECT_EQ(video->getLastWatchVideoForLivesTime(), kNoon - kDay);
    EXPECT_EQ(video->getTodayWatchVideoForLivesRemainTimes(), 5);
}

TEST_F(VideoTest, AVideoThatEndsAfterMidnightCountsForTheNewDay) {
    video->setLastWatchVideoForLivesTime(kNoon);
    video->setTodayWatchVideoForLivesTimes(4);
    pass(12 * kHour + 10);
    video->setLastWatchVideoForLivesTime(Clock::now());
    EXPECT_EQ(video->getTodayWatchVideoForLivesTimesWithReset(), 0);
}

TEST_F(VideoTest, TheFirstVideoOfADayCountsInWhicheverOrderItIsBooked) {
    for (const bool isCountFirst : {false, true}) {
        const auto bookTime = [this] { video->setLastWatchVideoForLivesTime(Clock::now()); };
        if (!isCountFirst) bookTime();
        video->setTodayWatchVideoForLivesTimes(video->getTodayWatchVideoForLivesTimesWithReset() + 1);
        if (isCountFirst) bookTime();
        EXPECT_EQ(video->getTodayWatchVideoForLivesTimesWithReset(), 1) << isCountFirst;
        pass(kDay);
    }
}

TEST_F(VideoTest, TheStoreWaitsUntilTheNextDay) {
    EXPECT_LE(video->getWatchVideoForJewelsCoolTime(), 0);
    video->setLastWatchVideoForJewelsTime(kNoon);
    video->setTodayWatchVideoForJewelsTimes(1);
    pass(100);
    EXPECT_EQ(video->getWatchVideoForJewelsCoolTime(), 12 * kHour - 100);
}

TEST_F(VideoTest, BeforeALevelFromFifteenOn) {
    EXPECT_FALSE(video->canWatchVideoForPreBooster(kLevelSceneMain, 14));
    EXPECT_TRUE(video->canWatchVideoForPreBooster(kLevelSceneMain, 15));
    EXPECT_TRUE(video->canWatchVideoForPreBooster(kLevelSceneTreasure, 3));
    video->setLastWatchVideoForPreBoosterTime(kNoon);
    video->setTodayWatchVideoForPreBoosterTimes(20);
    EXPECT_FALSE(video->canWatchVideoForPreBooster(kLevelSceneMain, 15));
}

TEST_F(VideoTest, CountsComeBackAndAreWrittenOnce) {
    video->setLastWatchVideoForScrewBatteryTime(kNoon);
    video->setTodayWatchVideoForScrewBatteryTimes(7);
    video->save();
    Files::writeText(FileConfig::getVideoDataFilePath(), "damaged");
    video->save();
    EXPECT_EQ(Files::readText(FileConfig::getVideoDataFilePath()), "damaged");

    restart();
    video = DataManager::currentUser()->getVideoData();
    EXPECT_EQ(video->getTodayWatchVideoForScrewBatteryTimes(), 7);
    EXPECT_EQ(video->getLastWatchVideoForScrewBatteryTime(), kNoon);
}
