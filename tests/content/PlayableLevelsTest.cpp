#include <cstdlib>

#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "tests/model/LevelCheck.h"
#include "tests/model/PlayTest.h"

// Checks all levels in the assets folder. With LEVEL_SEEDS=20 in the environment each is tried with 20 random boards.
TEST_F(PlayTest, EveryLevelOfThePacksCanBePlayed) {
    DataConfig::reset();
    const char* wanted = std::getenv("LEVEL_SEEDS");
    const int seeds = wanted ? std::atoi(wanted) : 1;
    int found = 0;
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        const engine::AutoreleasePool perLevel;
        LevelCfg* level = DataConfig::shareInstance()->getLevelCfg(number);
        if (!level) continue;
        ++found;
        for (int seed = 0; seed < seeds; ++seed) {
            EXPECT_EQ(findLevelFault(level, number + 1000 * seed), "") << "level " << number << ", seed " << seed;
        }
    }
    DataConfig::reset();
    EXPECT_EQ(found, kGameTotalLevelNum);
}
