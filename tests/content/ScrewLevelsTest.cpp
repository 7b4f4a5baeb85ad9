#include <algorithm>

#include "screw/CatClimberBoxCfg.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewLevelCfg.h"
#include "screw/ScrewPatternCfg.h"
#include "screw/ScrewTilePos.h"
#include "services/config/GameConstants.h"
#include "services/save/rewards/Reward.h"
#include "tests/content/PacksTest.h"

namespace {

class ScrewLevelsTest : public PacksTest {};

engine::Vector<ScrewTilePos*> getPossibleHoles(const ScrewPatternCfg* plank) {
    auto* cell = ScrewTilePos::create(plank->getRow(), plank->getCol());
    if (const auto* stick = dynamic_cast<const ScrewStickCfg*>(plank)) {
        auto* end = ScrewTilePos::create(stick->getEndRow(), stick->getEndCol());
        return ScrewStickCfg::getAvailableHoles(cell, end, 0, 0, 0, 0);
    }
    if (const auto* square = dynamic_cast<const ScrewSquareCfg*>(plank)) {
        return ScrewSquareCfg::getAvailableHoles(cell, square->getEdgeLength(), square->getSquareRotation());
    }
    if (const auto* circle = dynamic_cast<const ScrewCircleCfg*>(plank)) {
        return ScrewCircleCfg::getAvailableHoles(cell, circle->getDiameter());
    }
    if (const auto* cross = dynamic_cast<const ScrewCrossCfg*>(plank)) {
        return ScrewCrossCfg::getAvailableHoles(cell, cross->getCrossRotation());
    }
    return ScrewLFormCfg::getAvailableHoles(cell, dynamic_cast<const ScrewLFormCfg*>(plank)->getLFormRotation());
}

void checkBoard(ScrewBoardCfg* board) {
    int most = 0;
    EXPECT_FALSE(board->getAllScrewPatternCfgs().empty());
    for (const auto& entry : board->getAllScrewPatternCfgs()) {
        const auto possible = getPossibleHoles(entry.second);
        const auto& holes = entry.second->getAllScrewHoles();
        most = std::max(most, holes.size());
        for (const ScrewTilePos* hole : holes) {
            const auto isHere = [&](const ScrewTilePos* cell) {
                return cell->getRow() == hole->getRow() && cell->getCol() == hole->getCol();
            };
            EXPECT_TRUE(std::any_of(possible.begin(), possible.end(), isHere)) << "a hole beside its plank";
            EXPECT_TRUE(board->getAllScrewCfgs().contains(ScrewGameKey::getKey(hole->getRow(), hole->getCol())));
        }
    }
    const int empty = board->getAllScrewHoleCfgs().size() - board->getAllScrewCfgs().size();
    EXPECT_GE(empty, most) << "no room for a plank's screws";
}

TEST_F(ScrewLevelsTest, PlanksCanBeTakenOff) {
    for (int number = 1; number <= kGameTotalScrewLevelNum; ++number) {
        SCOPED_TRACE("screw level " + std::to_string(number));
        const engine::AutoreleasePool perLevel;
        const ScrewLevelCfg* level = config->getScrewLevelCfg(number);
        ASSERT_TRUE(level);
        EXPECT_GE(level->getlimitTime(), 45);
        EXPECT_FALSE(level->getAllBoardCfgs().empty());
        for (const auto& entry : level->getAllBoardCfgs()) checkBoard(entry.second);
    }
}

TEST_F(ScrewLevelsTest, EveryFifthStairHasABox) {
    for (int level = 1; level <= kGameTotalScrewLevelNum; ++level) {
        const auto rewards = config->getCatClimberBoxCfg()->getRewards(level);
        EXPECT_EQ(!rewards.empty(), level % 5 == 0) << level;
        if (rewards.empty()) continue;
        const RewardType first = rewards.at(0)->getID();
        EXPECT_TRUE(first == kRewardJewels || first == kRewardUnlimitedLives) << level;
    }
}

}  // namespace
