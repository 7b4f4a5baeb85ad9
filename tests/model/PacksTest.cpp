#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "tests/model/LevelCheck.h"
#include "tests/model/PlayTest.h"

// All levels of the game's data, as they stand in the assets folder.
TEST_F(PlayTest, EveryLevelOfThePacksCanBePlayed) {
    DataConfig::reset();
    int found = 0;
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        const engine::AutoreleasePool perLevel;
        LevelCfg* level = DataConfig::shareInstance()->getLevelCfg(number);
        if (!level) continue;
        ++found;
        for (uint32_t seed : {1, 2, 3}) EXPECT_EQ(findLevelFault(level, seed), "") << "level " << number << ", seed " << seed;
    }
    DataConfig::reset();
    if (found == 0) GTEST_SKIP() << "no packs";
    EXPECT_EQ(found, kGameTotalLevelNum);
}
