#include <set>
#include <string>
#include <vector>

#include "desktop/robot/MoveChooser.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/base/Random.h"
#include "level/model/config/ElementsLayerCfg.h"
#include "level/model/config/GamePageCfg.h"
#include "level/model/config/LevelCfg.h"
#include "level/model/config/TileCfg.h"
#include "level/model/config/TilesLayerCfg.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/ElementCfg.h"
#include "services/config/DataConfig.h"
#include "services/config/GameConstants.h"
#include "tests/board/BoardTest.h"

namespace {
class RobotTest : public BoardTest {};

// What there is in a level: pages and areas, kinds of pieces, belts, portals, directions in which pieces move.
std::set<std::string> getFeatures(const LevelCfg* level) {
    std::set<std::string> features;
    const auto add = [&](const char* name, int value) { features.insert(name + std::to_string(value)); };
    add("pages ", static_cast<int>(level->getAllGamePageCfgs().size()));
    for (const auto& [number, page] : level->getAllGamePageCfgs()) {
        add("areas ", static_cast<int>(page->getAllCheckpointCfgs().size()));
        for (const auto& [type, layer] : page->getAllElementsLayerCfgs()) {
            for (const auto& [cell, piece] : layer->getAllElementsDic()) add("piece ", piece->getElementType());
        }
        for (const auto& [cell, tile] : page->getTilesLayerCfg()->getAllTileCfgsDic()) {
            add("belt ", tile->getConveyType());
            add("portal ", tile->hasPortal());
            add("flow ", tile->getOutDirection());
        }
    }
    return features;
}

// A few levels that together have every feature.
std::vector<int> chooseSample() {
    std::vector<int> sample;
    std::set<std::string> seen;
    for (int number = kGameTotalLevelNum; number > 0; --number) {
        const engine::AutoreleasePool perLevel;
        const size_t before = seen.size();
        seen.merge(getFeatures(DataConfig::shareInstance()->getLevelCfg(number)));
        if (seen.size() > before) sample.push_back(number);
    }
    for (int kind = kElementCandy; kind <= kElementCloud; ++kind) {
        const bool comesInPlay = kind == kElementPinataCandy || kind == kElementWater;
        EXPECT_TRUE(comesInPlay || seen.contains("piece " + std::to_string(kind))) << "kind " << kind;
    }
    return sample;
}
}  // namespace

TEST_F(RobotTest, NoBoardStandsStill) {
    for (const int level : chooseSample()) {
        const RobotPlayer::Report report = RobotPlayer(RobotPlayer::Manner::Playful).play(level, 1);
        EXPECT_NE(report.end, RobotPlayer::End::Trouble) << "level " << level << ": " << report.trouble;
    }
}

// The robot overlooks some moves at random, so the test checks which move it chooses most often. The goal is luggage.
TEST_F(RobotTest, PlaysForTheGoalAndWithSpecialPieces) {
    const struct {
        const char* lastRow;                                // the bottom row; a possible match is above its right end
        Cell from, to;
    } cases[] = {
        {"101,301,501,201,401,103,", {1, 5}, {2, 5}},
        {"e102,e302,501,201,401,103,", {3, 0}, {3, 1}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.lastRow);
        Rows codes = makeCodes({"226135", "132541", "246115"});
        codes.push_back(each.lastRow);
        beginWithCodes(codes);
        engine::Random::seed(1);
        MoveChooser chooser(*game.get());
        int preferred = 0;
        std::map<std::pair<int, int>, int> others;          // other moves, by their first cell
        for (int i = 0; i < 2000; ++i) {
            const auto move = chooser.choose();
            if (move && move->from == each.from && move->to == each.to) ++preferred;
            else if (move) ++others[{move->from.row, move->from.col}];
        }
        EXPECT_FALSE(others.empty());
        for (const auto& [from, count] : others) EXPECT_GT(preferred, count * 1.2) << from.first << "," << from.second;
    }
}
