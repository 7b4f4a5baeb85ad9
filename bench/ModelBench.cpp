#include <algorithm>
#include <string>

#include <benchmark/benchmark.h>

#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/HintResult.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Random.h"
#include "engine/platform/Files.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ElementData.h"
#include "services/config/DataConfig.h"

// The player waits while a level is built, and the board searches for a move each time it has settled. Aim: a search
// within a small part of one frame (16 ms), also when there is no move to find.

using namespace engine;

namespace {

// The first pack of the game's data.
Vector<LevelCfg*> getLevels(benchmark::State& state) {
    Files::setAssetRoot(ASSETS_FOLDER);
    Vector<LevelCfg*> levels;
    for (int number = 1; number <= 50; ++number) {
        if (LevelCfg* level = DataConfig::shareInstance()->getLevelCfg(number)) levels.add(level);
    }
    if (levels.size() < 50) state.SkipWithError("the game's data is missing: build the target `assets`");
    return levels;
}

GameData* createGame(LevelCfg* level) {
    GameData* game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    game->setCurrentPage(level->getStartPage());
    if (auto* page = game->getCurrentGamePageData()) page->setToCheckpoint(page->getStartCheckpointIndex());
    return game;
}

void buildLevels(benchmark::State& state) {
    const AutoreleasePool pool;
    const Vector<LevelCfg*> levels = getLevels(state);
    Random::seed(1);
    for (auto _ : state) {
        const AutoreleasePool perPack;
        for (LevelCfg* level : levels) benchmark::DoNotOptimize(createGame(level));
    }
    state.SetItemsProcessed(state.iterations() * levels.size());
}

HintResult* search(const GameData* game) {
    const auto* page = game->getCurrentGamePageData();
    return CandyMatchingUtil::getHintElementDatas(nullptr, page->getElementsLayerData(kElementsLayerCandy),
                                                  page->getTilesLayerData());
}

void findMoves(benchmark::State& state) {
    const AutoreleasePool pool;
    Vector<GameData*> games;
    for (LevelCfg* level : getLevels(state)) games.add(createGame(level));
    for (auto _ : state) {
        const AutoreleasePool perPack;
        for (const GameData* game : games) benchmark::DoNotOptimize(search(game));
    }
    state.SetItemsProcessed(state.iterations() * games.size());
}

// The longest search: every swap of a full board is tried in vain for every kind of move.
void findNoMove(benchmark::State& state) {
    const AutoreleasePool pool;
    auto* level = LevelCfg::create(1, nullptr);
    level->initWithDefault();
    const GameData* game = createGame(level);
    const auto* candies = game->getCurrentGamePageData()->getElementsLayerData(kElementsLayerCandy);
    for (const auto& entry : candies->getAllElementDataDic()) {
        ElementData* candy = entry.second;
        candy->setElementColor(ElementColor(1 + (candy->getCol() + 2 * candy->getRow()) % 5));
    }
    for (auto _ : state) {
        const AutoreleasePool perSearch;
        if (!search(game)->isEmpty()) state.SkipWithError("there is a move");
    }
}

}  // namespace

BENCHMARK(buildLevels)->Unit(benchmark::kMillisecond);
BENCHMARK(findMoves)->Unit(benchmark::kMillisecond);
BENCHMARK(findNoMove)->Unit(benchmark::kMicrosecond);
