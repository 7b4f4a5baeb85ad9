#include <algorithm>
#include <cmath>
#include <map>

#include "board/rules/Cell.h"
#include "board/rules/GroupMatchingElements.h"
#include "content/tool/levels/MovesTable.h"
#include "framework/BuildSettings.h"
#include "framework/archive/LMKeyedArchiver.h"
#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GameKey.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/SpecialRepairCfg.h"
#include "level/model/config/TargetItemCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilePos.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/Car.h"
#include "level/model/elements/Effect.h"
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

// Adds to the goals what the player can collect from a piece.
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
        EXPECT_TRUE(level->getMoves() >= (number < 30 ? 12 : 15) && level->getMoves() <= 45);
        const auto& wanted = level->getTargetCfg()->getAllTargetItemCfg();
        EXPECT_TRUE(!wanted.empty() && wanted.size() <= 3);             // what the goal panel has room for
        Goals held = countPieces(level);
        for (const auto& [type, goal] : wanted) {
            const bool isMadeInPlay = type < kTargetLuggage || type == kTargetPhonograph || type == kTargetCarpet;
            EXPECT_TRUE(isMadeInPlay || goal->getCollectTargetNum() == held[type])
                << "goal " << type << ": " << goal->getCollectTargetNum() << " of " << held[type];
        }
        // What has to be collected to leave a board is never more than the goals of the level.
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

// Without games of the robot a level's number of moves is a guess. To play them: ./play --robot 1-740 --limits
TEST_F(LevelsTest, HaveLimitsFromGamesOnThem) {
    const content::MovesTable table("content/levels/moves.txt");
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        SCOPED_TRACE("level " + std::to_string(number));
        const engine::AutoreleasePool perLevel;
        const auto* games = table.find(number);
        ASSERT_TRUE(games) << "was never played";
        EXPECT_EQ(games->checksum, content::MovesTable::getChecksum(config->getLevelCfg(number)))
            << "was changed since it was played";
        EXPECT_EQ(games->moves.size(), 30u);
    }
}

// Whether the boards can be played

// Visits the boards of a level one after another, each as it is when the game gets there.
template <class Visit>
void eachBoard(LevelCfg* level, Visit visit) {
    const engine::RefPtr<GameData> game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    auto* rules = GameController::sharedInstance();
    rules->setCurrentGameData(game);
    for (const auto& entry : level->getAllGamePageCfgs()) {
        game->setCurrentPage(entry.first);
        auto* page = game->getCurrentGamePageData();
        for (const auto& checkpoint : page->getAllCheckpointDic()) {
            page->setToCheckpoint(checkpoint.first);
            visit(page);
        }
    }
    rules->setCurrentGameData(nullptr);
}

// The share of the cells that get new pieces before any obstacle is cleared.
double measureRefilled(GamePageData* page) {
    const auto* rules = GameController::sharedInstance();
    std::vector<TileData*> cells;
    for (const auto& [key, tile] : page->getTilesLayerData()->getAllTileDataDic()) {
        const bool isCell = tile->getTileType() != kTileNone;
        if (isCell && page->getTilesLayerData()->InCurArea(tile->getRow(), tile->getCol())) cells.push_back(tile);
    }
    std::set<const TileData*> refilled;
    const auto moves = [&](const TileData* tile) {
        const ElementData* piece = rules->getElementData(tile->getRow(), tile->getCol(), kElementsLayerCandy);
        return piece && piece->getCanMove() && !tile->getIsCovered();
    };
    const auto isRefilled = [&](TileData* tile) {
        const engine::Vec2 straight = tile->getDirectRepairFrom();
        std::vector<TileData*> sources = {rules->getTileData(int(straight.x), int(straight.y)),
                                          tile->getEnterPortalTileData()};
        for (auto* list : {&tile->getMinorRepairFromTiles(), &tile->getWindRepairFromOtherTiles()}) {
            sources.insert(sources.end(), list->begin(), list->end());
        }
        return tile->getTileType() == kTileEnter || std::any_of(sources.begin(), sources.end(), [&](TileData* source) {
            return refilled.count(source)
                && !rules->isBoarded(tile->getRow(), tile->getCol(), source->getRow(), source->getCol());
        });
    };
    for (size_t before = 1, now = 0; now != before; now = refilled.size()) {
        before = refilled.size();
        for (TileData* tile : cells) {
            if (moves(tile) && isRefilled(tile)) refilled.insert(tile);
        }
    }
    return static_cast<double>(refilled.size()) / static_cast<double>(cells.size());
}

// How many moves a board offers on average if its candies have random colours. A move brings the last candy of a match
// from a neighbouring cell.
double countMoves(GamePageData* page) {
    static const std::vector<std::vector<Cell>> kMatches = {
        {{0, 0}, {0, 1}, {0, 2}}, {{0, 0}, {1, 0}, {2, 0}}, {{0, 0}, {0, 1}, {1, 0}, {1, 1}}};
    const auto* candies = page->getElementsLayerData(kElementsLayerCandy);
    const auto find = [&](Cell cell) { return candies->getElementData(cell.row, cell.col); };
    const auto isMatched = [&](Cell cell) {
        return candies->InCurArea(cell.row, cell.col) && find(cell) && find(cell)->getElementType() == kElementCandy
            && find(cell)->getCanBeMatched();
    };
    const auto isSwapped = [&](Cell cell) { return isMatched(cell) && find(cell)->getCanExchange(); };
    double moves = 0;
    for (const auto& entry : candies->getAllElementDataDic()) {
        for (std::vector<Cell> match : kMatches) {
            for (Cell& cell : match) cell = {cell.row + entry.second->getRow(), cell.col + entry.second->getCol()};
            if (!std::all_of(match.begin(), match.end(), isMatched)) continue;
            const double chance = std::pow(page->getAllCandyColors().size(), 1.0 - static_cast<double>(match.size()));
            for (const Cell cell : match) {
                for (const Direction side : {kDirectionUp, kDirectionDown, kDirectionLeft, kDirectionRight}) {
                    const Cell from = cell.next(side);
                    const bool isPart = std::count(match.begin(), match.end(), from) > 0;
                    if (isPart || !isSwapped(cell) || !isSwapped(from)) continue;
                    const auto* rules = GameController::sharedInstance();
                    if (!rules->isBoarded(cell.row, cell.col, from.row, from.col)) moves += chance;
                }
            }
        }
    }
    return moves;
}

TEST_F(LevelsTest, BoardsAreOpenAndOfferMoves) {
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        const engine::AutoreleasePool perLevel;
        eachBoard(config->getLevelCfg(number), [&](GamePageData* page) {
            SCOPED_TRACE("level " + std::to_string(number) + ", page " + std::to_string(page->getPage()));
            EXPECT_GE(measureRefilled(page), 0.5);
            EXPECT_GE(countMoves(page), 5);
        });
    }
}

// Calls `visit` for each piece of the candy layers of all levels.
template <class Visit>
void eachPiece(DataConfig* config, Visit visit) {
    for (int number = 1; number <= kGameTotalLevelNum; ++number) {
        const engine::AutoreleasePool perLevel;
        SCOPED_TRACE("level " + std::to_string(number));
        for (const auto& [id, page] : config->getLevelCfg(number)->getAllGamePageCfgs()) {
            for (const auto& [cell, piece] : page->getElementsLayerCfg(kElementsLayerCandy)->getAllElementsDic()) {
                visit(page, piece);
            }
        }
    }
}

TEST_F(LevelsTest, DollsHaveAWayOut) {
    const std::set<ElementType> lasting = {kElementPhonograph, kElementJackBox, kElementCrystal};
    int dolls = 0;
    eachPiece(config, [&](GamePageCfg* page, const ElementCfg* doll) {
        if (doll->getElementType() != kElementDoll) return;
        ++dolls;
        int row = doll->getRow();
        TileType type = kTileEnter;
        while (type != kTileExit && type != kTileNone) {
            const TileCfg* tile = page->getTilesLayerCfg()->getTileCfg(++row, doll->getCol());
            type = tile ? tile->getTileType() : kTileNone;
            const int cell = GameKey::getKey(row, doll->getCol());
            const auto* piece = page->getElementsLayerCfg(kElementsLayerCandy)->getElementCfg(cell);
            EXPECT_FALSE(piece && lasting.count(piece->getElementType())) << "row " << row;
        }
        EXPECT_TRUE(type == kTileExit && row >= doll->getRow() + 3) << "column " << doll->getCol();
    });
    EXPECT_GT(dolls, 50);
}

// Phonographs and crystals are never cleared, so no hit gets through to a piece below them.
TEST_F(LevelsTest, NothingLiesUnderWhatIsNeverCleared) {
    eachPiece(config, [](GamePageCfg* page, const ElementCfg* piece) {
        if (piece->getElementType() != kElementPhonograph && piece->getElementType() != kElementCrystal) return;
        const int cell = GameKey::getKey(piece->getRow(), piece->getCol());
        const auto* floor = page->getElementsLayerCfg(kElementsLayerWater);
        EXPECT_FALSE(floor && floor->getElementCfg(cell)) << piece->getRow() << ", " << piece->getCol();
    });
}

// Tutorials

ElementsLayerData* getCandies() {
    return GameController::sharedInstance()->getElementsLayerData(kElementCandy, false);
}

void put(ElementData* piece, int row, int col) {
    piece->setRow(row);
    piece->setCol(col);
    getCandies()->setElementData(row, col, piece);
}

// The match that swapping two pieces of the board makes; null for none.
const GroupMatchingElements* swapPieces(const TilePos* from, const TilePos* to) {
    const engine::RefPtr<ElementData> moved = getCandies()->getElementData(from->getRow(), from->getCol());
    const engine::RefPtr<ElementData> other = getCandies()->getElementData(to->getRow(), to->getCol());
    put(moved, to->getRow(), to->getCol());
    put(other, from->getRow(), from->getCol());
    return CandyMatchingUtil::checkNormalMatching(getCandies(), moved, false, false);
}

// Takes a match away, but for the special piece that it makes. What is above it falls down, and new pieces follow.
void clear(const GroupMatchingElements* match) {
    std::set<std::pair<int, int>> cleared;                              // the upper ones first
    for (const ElementData* piece : match->getAllNormalElementData()) {
        if (piece != match->getWillSetCandyEffectData()) cleared.emplace(piece->getRow(), piece->getCol());
    }
    auto* effect = EffectData::create(nullptr);
    effect->setEffectType(match->getWillSetCandyEffect());
    put(effect, match->getWillSetCandyEffectData()->getRow(), match->getWillSetCandyEffectData()->getCol());
    for (auto [row, col] : cleared) {
        const auto* rules = GameController::sharedInstance();
        for (; rules->getTileData(row, col)->getTileType() != kTileEnter; --row) {
            const engine::RefPtr<ElementData> above = getCandies()->getElementData(row - 1, col);
            put(above, row, col);
        }
        put(rules->createNewElementDataIn(row, col), row, col);
    }
}

// The second step of a tutorial uses the special piece that the first step makes, so nothing else may match before.
TEST_F(LevelsTest, TutorialMakesWhatItTeaches) {
    const EffectType taught[] = {kEffectNone, kEffectCol, kEffectMissile, kEffectBomb, kEffectSameColor};
    for (int number = 1; number <= 5; ++number) {
        SCOPED_TRACE("level " + std::to_string(number));
        const auto& guides = config->getAllGuideCfgs();
        const auto guide = std::find_if(guides.begin(), guides.end(), [&](const auto& entry) {
            return entry.second->getLevelID() == number;
        });
        ASSERT_NE(guide, guides.end());
        const auto& steps = guide->second->getAllSteps();
        const auto& cells = steps.at(0)->getSwapCandyPos();
        ASSERT_EQ(cells.size(), 2);
        for (int seed = 0; seed < 10; ++seed) {
            engine::Random::seed(seed);
            eachBoard(config->getLevelCfg(number), [&](GamePageData*) {
                const auto* match = swapPieces(cells.at(0), cells.at(1));
                ASSERT_TRUE(match);
                EXPECT_EQ(match->getWillSetCandyEffect(), taught[number - 1]);
                if (number == 1) return;
                clear(match);
                const TilePos* used = steps.at(1)->getSwapCandyPos().at(0);
                const auto* made = getCandies()->getElementData(used->getRow(), used->getCol());
                EXPECT_EQ(dynamic_cast<const EffectData&>(*made).getEffectType(), taught[number - 1]);
                for (const auto& entry : getCandies()->getAllElementDataDic()) {
                    EXPECT_FALSE(CandyMatchingUtil::checkNormalMatching(getCandies(), entry.second, false, false))
                        << entry.second->getRow() << ", " << entry.second->getCol();
                }
            });
        }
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
                    const int row = cell->getRow(), col = cell->getCol();
                    const auto* tiles = level->getAllGamePageCfgs().begin()->second->getTilesLayerCfg();
                    const bool isInPortal = step->isLightPos(row - 1, col) && step->isLightPos(row + 1, col);
                    EXPECT_TRUE(tiles->getTileCfg(row, col) || isInPortal) << row << ", " << col;
                }
            }
        }
    }
}

// The speaking figure covers a part of the board. A kind of piece that is all dark can't be explained.
TEST_F(LevelsTest, TutorialsLightEveryKindOfNewPiece) {
    for (const auto& [id, guide] : config->getAllGuideCfgs()) {
        const GuideStepCfg* step = guide->getAllSteps().at(0);
        if (!step->getTextKey().starts_with("Guide.New.")) continue;
        SCOPED_TRACE(step->getTextKey());
        std::set<ElementType> lit, dark;
        const GamePageCfg* page = config->getLevelCfg(guide->getLevelID())->getAllGamePageCfgs().begin()->second;
        for (const auto& [type, layer] : page->getAllElementsLayerCfgs()) {
            for (const auto& [cell, piece] : layer->getAllElementsDic()) {
                (step->isLightPos(piece->getRow(), piece->getCol()) ? lit : dark).insert(piece->getElementType());
            }
        }
        EXPECT_FALSE(lit.empty());
        for (const ElementType type : dark) EXPECT_TRUE(type == kElementCandy || lit.contains(type)) << type;
    }
}

// All candies but those around the glove have random colours.
TEST_F(LevelsTest, TheFreeGloveMakesAMatch) {
    GuideCfg* guide = config->getGuideCfg(kTutorialGlove);
    const auto getCell = [&](int step) { return guide->getAllSteps().at(step)->getAllLightPosArray().at(0).at(0); };
    for (int seed = 0; seed < 10; ++seed) {
        engine::Random::seed(seed);
        eachBoard(config->getLevelCfg(guide->getLevelID()), [&](GamePageData*) {
            EXPECT_TRUE(swapPieces(getCell(1), getCell(2)));
        });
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
