#include <map>

#include "board/rules/GroupMatchingElements.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "framework/values/LMDictionary.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilePos.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Nestle.h"
#include "level/model/elements/RingBox.h"
#include "services/config/GameConstants.h"
#include "services/config/GuideCfg.h"
#include "services/config/GuideStepCfg.h"
#include "tests/content/GameNames.h"
#include "tests/content/PacksTest.h"
#include "tests/model/LevelCheck.h"

using namespace lumaro2d;

namespace {

using Goals = std::map<TargetCollectType, int>;

class LevelsTest : public PacksTest {};

// Adds what the player can collect of a piece.
void countPiece(const ElementCfg* piece, Goals& goals) {
    static const std::map<ElementType, std::pair<TargetCollectType, int>> kWorth = {
        {kElementLuggage, {kTargetLuggage, 1}},
        {kElementPerfume, {kTargetPerfume, 1}},
        {kElementDoll, {kTargetDoll, 1}},
        {kElementTyre, {kTargetTyre, 1}},
        {kElementChampagneBox, {kTargetChampagneBox, 1}},
        {kElementTie, {kTargetTie, 1}},
        {kElementDuck, {kTargetDuck, 1}},
        {kElementLipstickBox, {kTargetLipstick, 9}},
        {kElementStatue, {kTargetStatue, 1}},
        {kElementFridge, {kTargetFridge, 6}},
        {kElementBoard, {kTargetBoard, 1}},
        {kElementPinata, {kTargetPinataCandy, 3}},
        {kElementLouvers, {kTargetLouvers, 1}},
        {kElementFirework, {kTargetFirework, 1}},
        {kElementBow, {kTargetBow, 1}},
        {kElementPaint, {kTargetPaint, 1}},
        {kElementGasCan, {kTargetGasCan, 1}},
        {kElementCloud, {kTargetCloud, 1}},
    };
    const auto found = kWorth.find(piece->getElementType());
    if (found != kWorth.end()) goals[found->second.first] += found->second.second;
    if (piece->getElementType() == kElementCandy && piece->getLockLevel() > 0) ++goals[kTargetLock];
    if (const auto* car = dynamic_cast<const CarCfg*>(piece)) goals[kTargetCar] += !car->getIsEnd();
    if (const auto* nest = dynamic_cast<const NestleCfg*>(piece)) goals[kTargetNestBird] += nest->getHasBird();
    const auto* box = dynamic_cast<const RingBoxCfg*>(piece);
    if (box) ++goals[box->getIsBarrier() ? kTargetBarrier : kTargetRing];
}

Goals countPieces(const LevelCfg* level) {
    Goals goals;
    for (const auto& [number, page] : level->getAllGamePageCfgs()) {
        for (const auto& [type, layer] : page->getAllElementsLayerCfgs()) {
            for (const auto& [cell, piece] : layer->getAllElementsDic()) countPiece(piece, goals);
        }
        for (const auto& [cell, tile] : page->getTilesLayerCfg()->getAllTileCfgsDic()) {
            const auto* refill = tile->getSpecialRepairCfg();
            if (refill) goals[kTargetDoll] += refill->getRepairTotalCount(kSpecialRepairDoll);
        }
    }
    return goals;
}

TEST_F(LevelsTest, AskForWhatTheyHold) {
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        SCOPED_TRACE("level " + std::to_string(number));
        const engine::AutoreleasePool perLevel;
        LevelCfg* level = config->getLevelCfg(number);
        ASSERT_TRUE(level);
        EXPECT_TRUE(level->getMoves() >= 12 && level->getMoves() <= 50);
        const auto& wanted = level->getTargetCfg()->getAllTargetItemCfg();
        EXPECT_TRUE(!wanted.empty() && wanted.size() <= 3);             // what the goal panel has room for
        Goals held = countPieces(level);
        for (const auto& [type, goal] : wanted) {
            const bool isMadeInPlay = type < kTargetLuggage || type == kTargetPhonograph || type == kTargetCarpet;
            EXPECT_TRUE(isMadeInPlay || goal->getCollectTargetNum() == held[type])
                << "goal " << type << ": " << goal->getCollectTargetNum() << " of " << held[type];
        }
        // The way through the boards asks for more and more, but never for more than the level.
        for (const auto& page : level->getAllGamePageCfgs()) {
            for (const auto& checkpoint : page.second->getAllCheckpointCfgs()) {
                for (const auto& [type, goal] : checkpoint.second->getLeaveConditionCfg()->getAllTargetItemCfg()) {
                    ASSERT_TRUE(wanted.contains(type)) << "goal " << type;
                    EXPECT_LE(goal->getCollectTargetNum(), wanted.at(type)->getCollectTargetNum()) << "goal " << type;
                }
            }
        }
    }
}

// Tutorials

// The special piece that comes of swapping two pieces of a level's first board.
EffectType trySwap(LevelCfg* level, const TilePos* from, const TilePos* to) {
    const engine::RefPtr<GameData> game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    auto* rules = GameController::sharedInstance();
    rules->setCurrentGameData(game);
    auto* layer = game->getCurrentGamePageData()->getElementsLayerData(kElementsLayerCandy);
    const engine::RefPtr<ElementData> moved = layer->getElementData(from->getRow(), from->getCol());
    const engine::RefPtr<ElementData> other = layer->getElementData(to->getRow(), to->getCol());
    const auto put = [&](ElementData* piece, const TilePos* cell) {
        piece->setRow(cell->getRow());
        piece->setCol(cell->getCol());
        layer->setElementData(cell->getRow(), cell->getCol(), piece);
    };
    put(moved, to);
    put(other, from);
    const auto* match = CandyMatchingUtil::checkNormalMatching(layer, moved, false, false);
    EXPECT_TRUE(match);
    const EffectType effect = match ? match->getWillSetCandyEffect() : kEffectNone;
    rules->setCurrentGameData(nullptr);
    return effect;
}

TEST_F(LevelsTest, TutorialMakesWhatItTeaches) {
    const EffectType taught[] = {kEffectNone, kEffectCol, kEffectMissile, kEffectBomb, kEffectSameColor};
    for (int number = 1; number <= 5; ++number) {
        GuideCfg* guide = nullptr;
        for (const auto& entry : config->getAllGuideCfgs()) {
            if (entry.second->getLevelID() == number) guide = entry.second;
        }
        ASSERT_TRUE(guide) << number;
        const auto& cells = guide->getAllSteps().at(0)->getSwapCandyPos();
        ASSERT_EQ(cells.size(), 2) << number;
        EXPECT_EQ(trySwap(config->getLevelCfg(number), cells.at(0), cells.at(1)), taught[number - 1])
            << "level " << number;
    }
}

TEST_F(LevelsTest, TutorialsPointAtCellsOfTheirLevel) {
    const auto texts = findTextKeys("GuideText");
    std::set<int> levels;
    for (const auto& [id, guide] : config->getAllGuideCfgs()) {
        SCOPED_TRACE("tutorial " + std::to_string(id));
        const LevelCfg* level = config->getLevelCfg(guide->getLevelID());
        EXPECT_TRUE(!level || levels.insert(guide->getLevelID()).second) << "the level has two";
        for (GuideStepCfg* step : guide->getAllSteps()) {
            EXPECT_TRUE(texts.empty() || texts.count(step->getTextKey())) << step->getTextKey();
            for (const auto& group : step->getAllLightPosArray()) {
                for (const TilePos* cell : group) {
                    ASSERT_TRUE(level);
                    const auto* tiles = level->getAllGamePageCfgs().begin()->second->getTilesLayerCfg();
                    EXPECT_TRUE(tiles->getTileCfg(cell->getRow(), cell->getCol()))
                        << cell->getRow() << ", " << cell->getCol();
                }
            }
        }
    }
}

TEST_F(LevelsTest, SampleShowsEveryKindOfBoard) {
    const char* const kPack = "Config/Levels/LevelPackSample.bin";
    const auto* pack = LMKeyedArchiver::unarchiveDictionaryWithFile(kPack, kGameEncryptKey);
    ASSERT_TRUE(pack);
    ASSERT_EQ(pack->count(), 6);
    for (const auto& entry : *pack) {
        LevelCfg* level = LevelCfg::create(std::stoi(entry.first), pack->tryToGetDictionaryValue(entry.first));
        const std::string fault = findLevelFault(level, 1);
        EXPECT_EQ(fault, entry.first == "6" ? "page 1, checkpoint 0 starts without a move" : "") << entry.first;
    }
}

}  // namespace
