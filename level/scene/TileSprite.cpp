#include "level/scene/TileSprite.h"

#include "board/resources/GameAnimationCache.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/SpecialRepairData.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/scene/ConveyorBelt.h"
#include "level/scene/TilesLayer.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static Vec2 getOutVector(const TileData* tile) {
    return DirectionToVec2::getVec2WithDirection(tile->getOutDirection());
}

// The picture of a mark fits a cell that pieces leave downwards. For other directions it is rotated.
static void rotateToOutDirection(Node* mark, const TileData* tile) {
    constexpr float kRotations[] = {0, 180, 0, 90, -90};
    mark->setRotation(kRotations[tile->getOutDirection()]);
}

TileSprite* TileSprite::create(TileData* tile, TilesLayerData* grid) { return createRef<TileSprite>(tile, grid); }

TileSprite::TileSprite() = default;

TileSprite::~TileSprite() = default;

bool TileSprite::init(TileData* tile, TilesLayerData* newGrid) {
    if (!tile || !newGrid || !Node::init()) return false;
    tileData = tile;
    grid = newGrid;
    const float size = ConstantRes::getTileSize();
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    setContentSize({size, size});
    if (tile->getTileType() != kTileNone) {
        Sprite* ground = SpriteUtil::createWithSpriteFrameName("TileBgLayer/1.png");
        ground->setPosition({size / 2, size / 2});
        addChild(ground);
        conveyor = ConveyorBelt::create(tile, grid);
    }
    if (tile->getTileType() == kTileExit) buildOutMarks();
    if (tile->getEnterPortalTileData()) {
        portalOut = createPortalAnimation("WaitOut", -size / 2 - px(2));
        portalOutBack = createPortalAnimation("BackGroundOut", -size / 2);
    }
    if (tile->getExitPortalTileData()) {
        portalIn = createPortalAnimation("WaitIn", size / 2 + px(2));
        portalInBack = createPortalAnimation("BackGroundIn", size / 2);
    }
    const SpecialRepairData* repair = tile->getSpecialRepairData();
    if (repair && tile->getShowSpecialRepair() && !(repair->getAllRepairRates().empty() && repair->getAllRepairMinRates().empty())) buildEnterMark();
    return true;
}

// Two arrows where dolls leave the board. `GamePageLayer` moves them by turns.
void TileSprite::buildOutMarks() {
    const float half = ConstantRes::getTileSize() / 2;
    for (auto& mark : outMarks) {
        mark = SpriteUtil::createWithSpriteFrameName("GameLayer/out.png");
        rotateToOutDirection(mark, tileData);
        mark->setPosition(Vec2(half, half) + getOutVector(tileData) * (half - px(40)));
        mark->setOpacity(0);
    }
}

SkeletonAnimation* TileSprite::createPortalAnimation(const char* clip, float distance) const {
    SkeletonAnimation* portal = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationPortal);
    if (!portal) return nullptr;
    const float half = ConstantRes::getTileSize() / 2;
    portal->play(clip, true);
    rotateToOutDirection(portal, tileData);
    portal->setPosition(Vec2(half, half) + getOutVector(tileData) * distance);
    return portal;
}

// The mark of a cell where special pieces enter. It shows the first kind of them.
void TileSprite::buildEnterMark() {
    const float tile = ConstantRes::getTileSize();
    enterMark = SpriteUtil::createWithSpriteFrameName("GameLayer/effectenter.png");
    const Size size = enterMark->getContentSize();
    const auto add = [&](const std::string& frame, const Vec2& place) {
        Sprite* part = SpriteUtil::createWithSpriteFrameName(frame);
        part->setPosition(place);
        enterMark->addChild(part);
        return part;
    };
    add(tileData->getSpecialRepairData()->getDisplayFrameName(), size.getMiddle())->setScale(0.4f);
    add("GameLayer/effectenter_front.png", size.getMiddle());
    enterLeaf = add("GameLayer/effectenter_leaf.png", {size.width / 2, px(30)});
    enterMark->setAnchor({0.5f, 0});
    rotateToOutDirection(enterMark, tileData);
    enterMark->setPosition(Vec2(tile / 2, tile / 2) - getOutVector(tileData) * 0.375f * tile);
}

void TileSprite::playPortalAnimation(bool entering) {
    SkeletonAnimation* portal = entering ? portalIn : portalOut;
    if (isPlayingPortal || !portal) return;
    if (portal->play(entering ? "PassIn" : "PassOut", false) < 0) return;
    isPlayingPortal = true;
    portal->setCompleteListener([this, portal, entering](const std::string&) {
        isPlayingPortal = false;
        portal->play(entering ? "WaitIn" : "WaitOut", true);
    });
}

// The border

bool TileSprite::isMissing(int down, int right) const {
    const TileData* other = grid->getTileData(tileData->getRow() + down, tileData->getCol() + right);
    return !other || other->getTileType() == kTileNone;
}

namespace {
enum Length { kLong, kFromFirstEnd, kFromSecondEnd, kShort };       // at which ends the next cell continues the line

struct Side {
    int down, right;
    float rotation;
    struct { float anchor, x, y; int z; } lines[4];         // one for each `Length`; x and y in tiles
};

// The first end of a side is the left or the top one, the second the right or the bottom one.
constexpr Side kSides[] = {
    {-1, 0, 0, {{0.5f, 0.5f, 1, 1}, {0, 0, 1, 3}, {1, 1, 1, 3}, {0.5f, 0.5f, 1, 6}}},
    {1, 0, 180, {{0.5f, 0.5f, 0, 1}, {1, 0, 0, 3}, {0, 1, 0, 3}, {0.5f, 0.5f, 0, 6}}},
    {0, -1, -90, {{0.5f, 0, 0.5f, 6}, {1, 0, 1, 3}, {0, 0, 0, 3}, {0.5f, 0, 0.5f, 6}}},
    {0, 1, 90, {{0.5f, 1, 0.5f, 1}, {0, 1, 1, 3}, {1, 1, 0, 3}, {0.5f, 1, 0.5f, 6}}},
};
constexpr const char* kLineNames[] = {"line_long", "line_mid", "line_mid", "line_short"};
}  // namespace

void TileSprite::addEdges(TilesLayer* layer) {
    const float tile = ConstantRes::getTileSize();
    const auto add = [&](const std::string& name, const Vec2& anchor, const Vec2& place, float rotation, int z) {
        Sprite* piece = SpriteUtil::create("GameLayer/" + name + ".pvr.ccz");
        piece->setAnchor(anchor);
        piece->setRotation(rotation);
        piece->setPosition(layer->toLocal(toWorld(place)));
        layer->addChild(piece, z);
    };

    // How far the picture of an outer corner reaches into the cell.
    const auto definition = lumaro2d::LMResolutionManager::sharedInstance()->getDefinition();
    const float inset = definition == lumaro2d::LMDefinitionType::D1080P ? 38 / lumaro2d::LMResolutionManager::getFitContentScale(205)
                      : definition == lumaro2d::LMDefinitionType::D720P ? 25 / lumaro2d::LMResolutionManager::getFitContentScale(101) : 0;
    constexpr struct { int down, right; float rotation; } kCorners[] = {{-1, -1, 0}, {-1, 1, 90}, {1, 1, -180}, {1, -1, -90}};
    for (const auto& corner : kCorners) {
        if (!isMissing(corner.down, 0) || !isMissing(0, corner.right) || !isMissing(corner.down, corner.right)) continue;
        add("corner_out", {1, 0}, {corner.right < 0 ? inset : tile - inset, corner.down < 0 ? tile - inset : inset}, corner.rotation, 2);
    }

    for (const Side& side : kSides) {
        if (!isMissing(side.down, side.right)) continue;
        const bool isRow = side.down != 0;
        const auto goesOn = [&](int end) {
            const int down = isRow ? 0 : end, right = isRow ? end : 0;
            return !isMissing(down, right) && isMissing(side.down + down, side.right + right);
        };
        const bool first = goesOn(-1), second = goesOn(1);
        const Length length = first && second ? kLong : first ? kFromFirstEnd : second ? kFromSecondEnd : kShort;
        const auto& line = side.lines[length];
        // On the upper side, the line is drawn over the corner of a cell that touches its free end.
        const bool isOver = side.down < 0 && ((length == kFromFirstEnd && !isMissing(-1, 1)) || (length == kFromSecondEnd && !isMissing(-1, -1)));
        add(kLineNames[length], {line.anchor, 0}, Vec2(line.x, line.y) * tile, side.rotation, isOver ? 6 : line.z);
    }

    // Inner corners at the top of the cell. Those at its bottom are drawn by the cells diagonally below.
    for (const int right : {-1, 1}) {
        if (isMissing(-1, right)) continue;
        const Vec2 place(right < 0 ? 0 : tile, tile);
        if (isMissing(-1, 0)) add("corner_in", {1, 1}, place, right < 0 ? 180 : 90, 5);
        if (isMissing(0, right)) add("corner_in", {1, 1}, place, right < 0 ? 0 : -90, 5);
    }
}
