// Which level the player gets in each round of the treasure challenge, and with how many moves less than usual.

#include <numeric>

#include "events/treasure/TreasureChallenge.h"
#include "events/treasure/TreasureChallengeCfg.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "services/save/DataManager.h"
#include "services/save/UserData.h"

using namespace engine;
using namespace lumaro2d;

static std::vector<int> makeLevelPool() {
    constexpr int first = kTreasureChallengeLevelExcludeBegin + 1;
    constexpr int last = kGameTotalLevelNum - kTreasureChallengeLevelExcludeEnd;
    std::vector<int> pool(last - first + 1);
    std::iota(pool.begin(), pool.end(), first);
    return pool;
}

static int takeRandom(std::vector<int>& pool) {
    const int index = LMRandom::randomIntBetween(0, int(pool.size()) - 1);
    const int taken = pool[index];
    pool.erase(pool.begin() + index);
    return taken;
}

static int getMovesToCut(int moves, int round) {
    const float share = round <= 50 ? 0.10f : round <= 200 || moves <= 30 ? 0.15f : 0.20f;
    return int(moves * share);
}

LevelData* TreasureChallenge::getLevel() {
    const bool isPlayable = level && level->getLevelCfg();      // a new version of the app may lack it
    if (!isPlayable) {
        level = pickLevel();
        dataChanged();
    }
    return level;
}

// Every level comes once before any comes again. Null if none of them can be played.
LevelData* TreasureChallenge::pickLevel() {
    for (bool refilled = false;;) {
        if (levelPool.empty()) {
            if (refilled) return nullptr;
            levelPool = makeLevelPool();
            refilled = true;
        }
        const int number = takeRandom(levelPool);
        auto* cfg = DataConfig::shareInstance()->getLevelCfg(number);
        if (!cfg || DataManager::currentUser()->shouldGuideLevel(number) != 0) continue;

        auto* drawn = LevelData::create(cfg, kLevelSceneTreasure);
        drawn->setExtraMoves(-getMovesToCut(cfg->getMoves(), round));
        return drawn;
    }
}

void TreasureChallenge::roundCompleted() {
    ++round;
    level = nullptr;
    dataChanged();
}
