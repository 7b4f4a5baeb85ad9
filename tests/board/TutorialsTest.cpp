#include <algorithm>

#include "level/model/config/ConstantRes.h"
#include "level/model/config/TilePos.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/ElementData.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GamePageLayer.h"
#include "level/scene/GuideLayer.h"
#include "level/scene/TilesLayer.h"
#include "services/config/DataConfig.h"
#include "services/config/GuideCfg.h"
#include "services/config/GuideStepCfg.h"
#include "tests/board/BoardTest.h"
#include "tests/framework/Device.h"

using namespace engine;

namespace {
class TutorialsTest : public BoardTest {};

constexpr int kFigureZ = 2;                                 // the girl and her bubble

bool isCovered(const TilePos* cell, const TilesLayer* tiles, const GuideLayer* guide) {
    const float half = ConstantRes::getTileSize() * 0.49f;
    const Vec2 middle = tiles->getTilePos(cell->getRow(), cell->getCol());
    const auto& pieces = guide->getChildren();
    return std::any_of(pieces.begin(), pieces.end(), [&](const Node* piece) {
        const auto covers = [&](float x, float y) { return piece->containsWorldPoint(tiles->toWorld(middle + Vec2(x, y))); };
        return piece->getZOrder() == kFigureZ && (covers(-half, -half) || covers(half, -half) || covers(-half, half) || covers(half, half));
    });
}
}  // namespace

TEST_F(TutorialsTest, CoverNothingThatTheyLight) {
    for (const Size& window : {Size{1280, 960}, Size{1440, 960}, Size{1707, 960}, Size{2304, 960}}) {
        useScreen(window);
        for (const auto& [id, cfg] : DataConfig::shareInstance()->getAllGuideCfgs()) {
            if (cfg->getLevelID() < 1) continue;
            game = GameData::create(LevelData::create(cfg->getLevelID(), kLevelSceneMain), nullptr);
            scene = GameLayer::create(game);
            const TilesLayer* tiles = scene->getPlayingPage()->getTilesLayer();
            const RefPtr<GuideLayer> guide(GuideLayer::create(cfg));
            for (int step = 0; step < cfg->getAllSteps().size(); ++step) {
                guide->setCurrentStep(step);
                guide->refresh(true);
                for (const auto& group : guide->getCurrentStep()->getAllLightPosArray()) {
                    for (const TilePos* cell : group) {
                        EXPECT_FALSE(isCovered(cell, tiles, guide)) << "level " << cfg->getLevelID() << ", step " << step + 1 << ", cell "
                            << cell->getRow() << "," << cell->getCol() << ", window " << window.width << " x " << window.height;
                    }
                }
            }
            scene->exitGame(true);
        }
    }
}

// The tutorial points at a fixed cell. After a change of the level's board that may be a plain candy, and the free
// hammer would be wasted.
TEST_F(TutorialsTest, TheHammerHitsWhatTheLevelWants) {
    GuideCfg* guide = DataConfig::shareInstance()->getGuideCfg(kTutorialHammer);
    game = GameData::create(LevelData::create(guide->getLevelID(), kLevelSceneMain), nullptr);
    const TilePos* cell = guide->getAllSteps().at(1)->getAllLightPosArray().at(0).at(0);
    const auto* pieces = game->getCurrentGamePageData()->getElementsLayerData(kElementsLayerCandy);
    const ElementData* piece = pieces->getElementData(cell->getRow(), cell->getCol());
    ASSERT_TRUE(piece);
    EXPECT_TRUE(game->getCurrentTargetItem(piece->getGoal()));
}
