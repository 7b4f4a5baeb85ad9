#include "level/model/data/GameData.h"

#include <set>

#include "level/model/data/Booster.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/TargetData.h"
#include "level/model/data/TargetItemData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/Car.h"
#include "services/config/PropCfg.h"
#include "services/save/CoinData.h"
#include "services/save/JewelData.h"
#include "services/save/LivesData.h"
#include "services/save/PayData.h"
#include "services/save/PropData.h"
#include "services/save/UserData.h"
#include "store/offers/SpecialOfferData.h"
#include "tests/model/PlayTest.h"
#include "tests/services/SaveTest.h"

using namespace engine;

TEST_F(PlayTest, CheckpointsAreCountedAlongThePages) {
    const auto getIndices = [&](int startPage) {
        GameData* game = play(parse(R"({"d": )" + std::to_string(startPage) + R"(, "l": {
            "1": {"a": 1, "b": 2, "n": {"0": {}, "1": {"a": 1}}}, "2": {"a": 2, "b": 3},
            "3": {"a": 3, "b": 2, "n": {"0": {}, "1": {"a": 1}, "2": {"a": 2}}}}})"));
        std::string text;
        for (const auto& entry : game->getAllGamePages()) {
            const GamePageData* page = entry.second;
            const int last = page->getEndCheckpointIndex();
            text += std::to_string(page->getStartCheckpointIndex()) + "-" + std::to_string(last) + " ";
            EXPECT_TRUE(page->getCheckpointData(last));
        }
        return text;
    };
    EXPECT_EQ(getIndices(1), "0-1 2-2 3-5 ");
    EXPECT_EQ(getIndices(2), "0-0 0-0 1-3 ");
    EXPECT_EQ(getIndices(8), "0-0 0-0 0-0 ");
}

TEST_F(PlayTest, PiecesCountForTheGoalThatTakesThem) {
    GameData* game = play(parse(R"({"k": {"a": {"x": {"a": 2, "b": 1, "c": 3}, "y": {"a": 1, "b": 1, "c": 8},
        "z": {"a": 9, "b": 2, "c": 14}}}, "l": {"1": {"a": 1, "j": 3, "k": 2, "l": 2, "m": 2,
        "i": {"2": {"a": 2, "b": ["301,0001|b0e010", "101,101", "0001|b0e010"]}}}}})"));
    TargetData* goals = game->getTargetData();
    CandyData* candy = CandyData::create(nullptr);
    candy->setElementColor(kElementColorBlue);
    const auto collect = [&](int lock, int wrapper) {
        candy->setLockLevel(lock);
        candy->setWrapperLevel(wrapper);
        goals->collect(candy);
        std::string left;
        for (const auto& [type, count] : game->getAllUnfinishedTargetItemMap()) {
            left += std::to_string(type) + ":" + std::to_string(count) + " ";
        }
        return left;
    };
    EXPECT_EQ(collect(0, 1), "3:2 8:1 14:9 ");
    EXPECT_EQ(collect(0, 0), "3:1 8:1 14:9 ");
    EXPECT_EQ(collect(1, 0), "3:1 14:9 ");
    EXPECT_FALSE(goals->onlyCarLefted(game));
    EXPECT_EQ(collect(0, 0), "14:9 ");
    EXPECT_TRUE(goals->onlyCarLefted(game));
    EXPECT_EQ(goals->getTargetItem(kTargetCar)->getLeftNum(), 9);

    getPage()->setToCheckpoint(0);
    EXPECT_FALSE(game->allTargetFinished());
    rules->removeElementData(0, 1, kElementCar, false);
    EXPECT_TRUE(game->allTargetFinished()) << "the car outside the area doesn't count";
}

TEST_F(PlayTest, PiecesWithLevelsAreLeftUntilTheirLastHit) {
    const std::pair<const char*, TargetCollectType> kinds[] = {
        {"203", kTargetLuggage}, {"322", kTargetStatue}, {"l1101", kTargetLock}};
    for (const auto& [code, goal] : kinds) {
        GameData* game = play(parse(R"({"k": {"a": {"x": {"a": 1, "b": 2, "c": )" + std::to_string(goal)
            + R"(}}}, "l": {"1": {"a": 1, "j": 1, "k": 2, "l": 2, "m": 1, "i": {"2": {"a": 2, "b": [")" + code + R"(,101"]}}}}})"));
        EXPECT_FALSE(game->allTargetFinished()) << code;
        rules->removeElementData(0, 0, rules->getElementData(0, 0, kElementsLayerCandy)->getElementType(), false);
        EXPECT_TRUE(game->allTargetFinished()) << code;
    }
}

TEST_F(PlayTest, ACheckpointIsLeftWhenEnoughWasCollected) {
    GameData* game = play(parse(R"({
        "k": {"a": {"x": {"a": 9, "b": 1, "c": 3}, "y": {"a": 3, "b": 1, "c": 14}}},
        "l": {"1": {"a": 1, "n": {
            "0": {"d": {"a": {"x": {"a": 4, "b": 1, "c": 3}, "y": {"a": 3, "b": 1, "c": 14}}}},
            "1": {"a": 1}}}}})"));
    const auto setCount = [&](TargetCollectType type, int count) {
        game->getTargetData()->getTargetItem(type)->setCurrentCollectedNum(count);
    };
    setCount(TargetCollectType(3), 3);
    EXPECT_FALSE(game->isTimeToGoToNext(true));
    setCount(TargetCollectType(3), 4);
    EXPECT_TRUE(game->isTimeToGoToNext(true));
    EXPECT_FALSE(game->isTimeToGoToNext(false));
    setCount(kTargetCar, 3);
    EXPECT_TRUE(game->isTimeToGoToNext(false));
    getPage()->setCurCheckpointIndex(1);
    EXPECT_FALSE(game->isTimeToGoToNext(true)) << "without a condition there is no way on";
}

// A fixture with the player's records. `play` starts level 7 with 30 moves.
class WinTest : public SaveTest {
protected:
    GameData* play(int difficulty, LevelScene scene, int extraMoves = 0, int levelID = 7) {
        const std::string json = R"({"a": 30, "e": )" + std::to_string(difficulty) + "}";
        auto* level = LevelData::create(
            LevelCfg::create(levelID, lumaro2d::LMJson::parseJson(json, false)->dictionaryValue()), scene);
        level->setExtraMoves(extraMoves);
        return GameData::create(level, nullptr);
    }

    UserData* user = DataManager::currentUser();
};

TEST_F(WinTest, AWinIsPaidByDifficultyAndOnce) {
    struct Case {
        int difficulty;
        LevelScene scene;
        int coins, jewels, unlocked;
    };
    const Case cases[] = {
        {1, kLevelSceneMain, 200, 13, 8}, {2, kLevelSceneMain, 200, 33, 8}, {3, kLevelSceneMain, 200, 53, 8},
        {9, kLevelSceneMain, 0, 3, 8}, {3, kLevelSceneTreasure, 0, 0, 1},
    };
    user->getLivesData()->use();                            // below the maximum, so that a life too many would show
    for (const Case& each : cases) {
        SCOPED_TRACE(std::to_string(each.difficulty) + " in scene " + std::to_string(each.scene));
        user->setUnlockLevel(1);
        const int coins = user->getCoinData()->getCoinsReal();
        const int jewels = user->getJewelData()->getJewelsReal();
        const int lives = user->getLivesData()->getLivesReal();
        user->getLivesData()->use();
        GameData* game = play(each.difficulty, each.scene);
        game->setJewel(3);
        game->levelWin();
        game->levelWin();
        user->getLivesData()->checkLivesReturn();
        EXPECT_EQ(game->getGameStatus(), kGameWon);
        EXPECT_EQ(user->getCoinData()->getCoinsReal() - coins, each.coins);
        EXPECT_EQ(user->getJewelData()->getJewelsReal() - jewels, each.jewels);
        EXPECT_EQ(user->getLivesData()->getLivesReal(), lives);
        EXPECT_EQ(user->getUnlockLevel(), each.unlocked);
    }
}

TEST_F(WinTest, TheWinIsSavedAndShownLater) {
    const int coins = user->getCoinData()->getCoinsReal();
    GameData* game = play(1, kLevelSceneMain);
    game->setIsUnlimitedLife(true);
    const int lives = user->getLivesData()->getLivesReal();
    game->levelWin();
    EXPECT_EQ(user->getCoinData()->getDisplayCoins(), coins);
    EXPECT_EQ(user->getLivesData()->getLivesReal(), lives);
    restart();
    EXPECT_EQ(DataManager::currentUser()->getCoinData()->getCoinsReal(), coins + 200);
    EXPECT_EQ(DataManager::currentUser()->getUnlockLevel(), 8);
}

TEST_F(WinTest, AWinUnlocksItsBoosterWithThreeUsesAndStartsAnOffer) {
    DataConfig::shareInstance()->decrypt();
    const auto& props = DataConfig::shareInstance()->getAllPropCfgs();
    ASSERT_FALSE(props.empty());
    std::set<int> levels;
    for (const auto& entry : props) levels.insert(entry.second->getUnlockLevel());
    for (int level : levels) play(1, kLevelSceneMain, 0, level)->levelWin();
    for (const auto& entry : props) EXPECT_EQ(user->getPropData(entry.first)->getNumber(), 3) << entry.first;

    play(1, kLevelSceneMain, 0, 100)->levelWin();
    EXPECT_TRUE(user->getPayData()->getSpecialOfferData()->isActive());
}

TEST_F(WinTest, ABoosterIsPaidAtTheFirstMoveAfterItTookEffect) {
    GameData* game = play(1, kLevelSceneTreasure, -3);
    EXPECT_EQ(game->getMoves(), 27);
    for (BoostID id : {kBoostSpiralCandy, kBoostDoubleButterfly}) {
        user->getPropData(id)->addNumber(2);
        game->selectBooster(RefPtr<Booster>::adopt(new Booster(user->getPropData(id))));
    }
    EXPECT_TRUE(game->getDoubleMissile());
    Booster* spiral = game->getSelecterBooster(kBoostSpiralCandy);
    EXPECT_FALSE(spiral->doConsume());
    spiral->used();
    EXPECT_TRUE(spiral->doConsume());
    EXPECT_FALSE(spiral->doConsume());
    EXPECT_EQ(spiral->getProp()->getNumber(), 1);
    EXPECT_TRUE(game->getSelecterBooster(kBoostDoubleButterfly)->doConsume());

    const auto free = RefPtr<Booster>::adopt(new Booster(user->getPropData(kBoostRainbowCandy)));
    free->setIsConsumable(false);
    free->used();
    EXPECT_FALSE(free->doConsume());
}
