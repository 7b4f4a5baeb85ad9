#pragma once

#include <cstdint>
#include <set>
#include <string>

#include "board/rules/CandyMatchingUtil.h"
#include "board/rules/GameController.h"
#include "board/rules/HintResult.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Random.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/config/TargetCfg.h"
#include "level/model/data/CheckpointData.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ElementData.h"

// Says what is wrong with the board of a checkpoint, which is one area of a page. Empty when it can be played.
inline std::string findBoardFault(GamePageData* page, int checkpoint) {
    page->setToCheckpoint(checkpoint);
    auto* candies = page->getElementsLayerData(kElementsLayerCandy);
    if (!candies) return "has no candies";
    for (int row = candies->getCurStartRow(); row < candies->getCurEndRow(); ++row) {
        for (int col = candies->getCurStartCol(); col < candies->getCurEndCol(); ++col) {
            if (CandyMatchingUtil::checkNormalMatching(candies, candies->getElementData(row, col), false, false)) {
                return "starts with a match at " + std::to_string(row) + ", " + std::to_string(col);
            }
        }
    }
    const auto* hint = CandyMatchingUtil::getHintElementDatas(nullptr, candies, page->getTilesLayerData());
    return hint->isEmpty() ? "starts without a move" : "";
}

// Goes through all boards of a level in the order of the level scene. Returns the first fault; empty without one.
inline std::string findLevelFault(LevelCfg* level, uint32_t seed) {
    const engine::AutoreleasePool pool;
    engine::Random::seed(seed);
    if (level->getMoves() <= 0) return "has no moves";
    if (level->getTargetCfg()->getAllTargetItemCfg().empty()) return "has no goals";

    const engine::RefPtr<GameData> game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
    auto* rules = GameController::sharedInstance();
    rules->setCurrentGameData(game);
    std::string fault = game->getGamePageData(level->getStartPage()) ? "" : "has no page to start with";
    std::set<int> played;
    for (int page = level->getStartPage(); game->getGamePageData(page) && played.insert(page).second;) {
        game->setCurrentPage(page);
        auto* board = game->getCurrentGamePageData();
        for (const auto& entry : board->getAllCheckpointDic()) board->resetElementWhenInitForCheckpoint(entry.first);
        for (const auto& entry : board->getAllCheckpointDic()) {
            const std::string found = findBoardFault(board, entry.first);
            if (!found.empty() && fault.empty()) {
                fault = "page " + std::to_string(page) + ", checkpoint " + std::to_string(entry.first) + " " + found;
            }
        }
        page = board->getNextPage();
    }
    rules->setCurrentGameData(nullptr);
    return fault;
}
