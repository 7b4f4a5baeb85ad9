#pragma once

#include <algorithm>
#include <string>

#include <gtest/gtest.h>

#include "board/rules/GameController.h"
#include "engine/base/AutoreleasePool.h"
#include "engine/base/Random.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/LevelData.h"
#include "level/model/data/GameData.h"
#include "level/model/data/GamePageData.h"
#include "tests/model/TestBoard.h"

// A fixture that starts levels from text, without a scene. The tests call the rules themselves. The text is JSON with
// the keys of the game's level files, which `LevelCfg` and the other classes in level/model/config/ list. `ElementCode`
// explains the codes of pieces.
class PlayTest : public testing::Test {
protected:
    PlayTest() { engine::Random::seed(1); }
    ~PlayTest() override { rules->setCurrentGameData(nullptr); }

    static lumaro2d::LMDictionary* parse(const std::string& json) {
        return lumaro2d::LMJson::parseJson(json, false)->dictionaryValue();
    }

    GameData* play(lumaro2d::LMDictionary* level, LevelScene scene = kLevelSceneMain) {
        GameData* game = GameData::create(LevelData::create(LevelCfg::create(7, level), scene), nullptr);
        rules->setCurrentGameData(game);
        return game;
    }

    static std::string toJson(const Rows& rows) {
        std::string text;
        for (const std::string& row : rows) text += (text.empty() ? "\"" : ",\"") + row + "\"";
        return "[" + text + "]";
    }

    // Starts a level of one page. `tiles` and `candies` are the codes of its cells and pieces: a text for each row,
    // with commas between the codes. `more` is the JSON of further members of the page, `layers` that of more layers.
    GameData* play(const Rows& tiles, const Rows& candies, const std::string& more = "",
                   const std::string& layers = "") {
        const std::string rows = std::to_string(tiles.size());
        const std::string cols = std::to_string(1 + std::count(tiles[0].begin(), tiles[0].end(), ','));
        return play(parse(R"({"a": 20, "l": {"1": {"a": 1, "c": 4, "j": )" + rows + R"(, "k": )" + cols
            + R"(, "l": 11, "m": 9, "h": {"d": )" + toJson(tiles) + R"(}, "i": {"2": {"a": 2, "b": )" + toJson(candies)
            + "}" + (layers.empty() ? "" : ", " + layers) + "}" + (more.empty() ? "" : ", " + more) + "}}}"));
    }

    GamePageData* getPage() { return rules->getCurrentGameData()->getCurrentGamePageData(); }
    TileData* getTile(int row, int col) { return rules->getTileData(row, col); }

    engine::AutoreleasePool pool;
    GameController* rules = GameController::sharedInstance();
};
