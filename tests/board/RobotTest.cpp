#include <set>

#include "desktop/robot/RobotPlayer.h"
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
