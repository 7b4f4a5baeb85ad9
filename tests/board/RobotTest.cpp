#include <map>
#include <set>
#include <utility>

#include "desktop/robot/MoveChooser.h"
#include "desktop/robot/RobotPlayer.h"
#include "engine/base/Random.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/ElementData.h"
#include "tests/board/BoardTest.h"

namespace {
class RobotTest : public BoardTest {};

// Few levels with every kind of piece and feature. When the game's levels have changed, choose others.
constexpr int kSample[] = {140, 286, 291, 301, 330, 336, 367, 408, 440, 567, 636, 692, 701};
}  // namespace

TEST_F(RobotTest, NoBoardStandsStill) {
    for (const int level : kSample) {
        const RobotPlayer::Report report = RobotPlayer(RobotPlayer::Manner::Playful).play(level, 1);
        EXPECT_NE(report.end, RobotPlayer::End::Trouble) << "level " << level << ": " << report.trouble;
    }
}

TEST_F(RobotTest, TheSampleHasEveryKindOfPiece) {
    std::set<ElementType> kinds;
    for (const int level : kSample) {
        const GameData* game = GameData::create(LevelData::create(level, kLevelSceneMain), nullptr);
        for (const auto& page : game->getAllGamePages()) {
            for (const auto& layer : page.second->getAllElementDataDic()) {
                for (const auto& piece : layer.second->getAllElementDataDic()) kinds.insert(piece.second->getElementType());
            }
        }
    }
    for (int kind = kElementCandy; kind <= kElementCloud; ++kind) {
        const bool comesInPlay = kind == kElementPinataCandy || kind == kElementWater;
        EXPECT_TRUE(comesInPlay || kinds.contains(ElementType(kind))) << "kind " << kind;
    }
}

// It overlooks moves, so what it prefers is what it does clearly more often than anything else. The level wants luggage.
TEST_F(RobotTest, PlaysForTheGoalAndWithSpecialPieces) {
    const struct {
        const char* lastRow;                                // below two matches, the second of them next to its last cell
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
        std::map<std::pair<int, int>, int> others;          // by the first cell
        for (int i = 0; i < 2000; ++i) {
            const auto move = chooser.choose();
            if (move && move->from == each.from && move->to == each.to) ++preferred;
            else if (move) ++others[{move->from.row, move->from.col}];
        }
        EXPECT_FALSE(others.empty());
        for (const auto& [from, count] : others) EXPECT_GT(preferred, count * 1.2) << from.first << "," << from.second;
    }
}
