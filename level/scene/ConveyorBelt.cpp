#include "level/scene/ConveyorBelt.h"

#include <string>

#include "board/rules/Cell.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
// The pictures for the four quarters of a cell. "1XY" is "conveyor_1.webp", mirrored in x and y; "" is no picture; "?"
// is the inner corner of a turn, which `getCorner` chooses.
struct Quarters {
    const char *upperLeft, *lowerLeft, *upperRight, *lowerRight;
};
// How the belt passes the cell. The first side is the left one, or the upper one if the belt runs horizontally.
enum Course { kEnds, kEndsAfterJump, kFromFirstSide, kFromSecondSide, kStraight, kStarts };

// Indexed by the direction of the belt (up, right, down, left) and by `Course`.
constexpr Quarters kQuarters[][6] = {
    {{"1Y", "2", "1XY", "2X"}, {"1Y", "1", "1XY", "1X"}, {"?", "3", "2X", "1X"}, {"2", "1", "?", "3"}, {"2", "2", "2X", "2X"}, {"2", "1", "2X", "1X"}},
    {{"3Y", "3", "1XY", "1X"}, {"1Y", "1", "1XY", "1X"}, {"2", "1", "?", "3"}, {"1Y", "2", "3Y", "?"}, {"3Y", "3", "3Y", "3"}, {"1Y", "1", "3Y", "3"}},
    {{"2", "1", "2X", "1X"}, {"1Y", "1", "1XY", "1X"}, {"3Y", "?", "1XY", "2X"}, {"1Y", "2", "3Y", "?"}, {"2", "2", "2X", "2X"}, {"1Y", "2", "1XY", "2X"}},
    {{"1Y", "1", "3Y", "3"}, {"1Y", "1", "1XY", "1X"}, {"?", "3", "2X", "1X"}, {"3Y", "?", "1XY", "2X"}, {"3Y", "3", "3Y", "3"}, {"3Y", "3", "1XY", "1X"}},
};

class Belt {
public:
    Belt(const TileData* tile, const TilesLayerData* grid)
        : tile(tile), grid(grid), type(tile->getConveyType()), isVertical(type == kConveyUp || type == kConveyDown) {}

    Node* build() const {
        const float size = ConstantRes::getTileSize();
        Node* belt = Node::create();
        belt->setContentSize({size, size});
        belt->setAnchor({0.5f, 0.5f});
        belt->setCascadesOpacity(true);
        const Quarters& quarters = kQuarters[type][getCourse()];
        const struct { const char* code; int down, right; } kPlaces[] = {
            {quarters.upperLeft, -1, -1}, {quarters.lowerLeft, 1, -1}, {quarters.upperRight, -1, 1}, {quarters.lowerRight, 1, 1},
        };
        for (const auto& place : kPlaces) {
            const std::string code = *place.code == '?' ? getCorner(place.down, place.right) : place.code;
            if (code.empty()) continue;
            Sprite* picture = SpriteUtil::create("GameLayer/conveyor_" + code.substr(0, 1) + ".webp");
            picture->setFlippedX(code.find('X') != std::string::npos);
            picture->setFlippedY(code.find('Y') != std::string::npos);
            picture->setAnchor({place.right < 0 ? 1 : 0, place.down < 0 ? 0 : 1});
            picture->setPosition({size / 2, size / 2});
            belt->addChild(picture);
        }
        return belt;
    }

private:
    const TileData* at(int down, int right) const { return grid->getTileData(tile->getRow() + down, tile->getCol() + right); }
    static bool runs(const TileData* other, ConveyType conveyType) {
        return other && other->getTileType() != kTileNone && other->getConveyType() == conveyType;
    }
    bool feeds(int down, int right, ConveyType conveyType) const {
        const TileData* other = at(down, right);
        return runs(other, conveyType) && other->getExitConveyTileRow() == -1;
    }

    Course getCourse() const {
        constexpr int kSteps[][2] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
        const int down = kSteps[type][0], right = kSteps[type][1];
        const TileData* next = at(down, right);
        if (!next || next->getTileType() == kTileNone || next->getConveyType() == kConveyNone || next->getEnterConveyTileRow() != -1) {
            return tile->getEnterConveyTileRow() != -1 ? kEndsAfterJump : kEnds;
        }
        if (isVertical ? feeds(0, -1, kConveyRight) : feeds(-1, 0, kConveyDown)) return kFromFirstSide;
        if (isVertical ? feeds(0, 1, kConveyLeft) : feeds(1, 0, kConveyUp)) return kFromSecondSide;
        return feeds(-down, -right, type) ? kStraight : kStarts;
    }

    // Chooses the picture for the inner corner of a turn. It depends on the neighbouring belts, which may draw a part
    // of that corner themselves.
    std::string getCorner(int down, int right) const {
        const std::string mirrored = std::string(right > 0 ? "X" : "") + (down < 0 ? "Y" : "");
        if (!isVertical) {
            if (feeds(down, right, right < 0 ? kConveyRight : kConveyLeft)) return right < 0 ? "5" : "5X";
            if (feeds(0, right, down < 0 ? kConveyUp : kConveyDown)) return down < 0 ? "6" : "6Y";
            return "4" + mirrored;
        }
        const TileData *next = at(down, 0), *diagonal = at(down, right);
        const ConveyType away = right < 0 ? kConveyLeft : kConveyRight, on = down < 0 ? kConveyUp : kConveyDown;
        const ConveyType back = down < 0 ? kConveyDown : kConveyUp;
        const bool comesBack = diagonal && diagonal->getConveyType() == back && diagonal->getExitConveyTileRow() == -1;
        if (next && (next->getConveyType() == away || (next->getConveyType() == on && comesBack))) return "";
        return "4" + mirrored;
    }

    const TileData* tile;
    const TilesLayerData* grid;
    ConveyType type;
    bool isVertical;
};
}  // namespace

Node* ConveyorBelt::create(const TileData* tile, const TilesLayerData* grid) {
    return tile->getConveyType() == kConveyNone ? nullptr : Belt(tile, grid).build();
}
