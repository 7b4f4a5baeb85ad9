#include "level/scene/TilesLayer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "board/sprites/ConveyorArrowSprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/GameKey.h"
#include "level/model/data/TileData.h"
#include "level/model/data/TilesLayerData.h"
#include "level/model/elements/ConveyorData.h"
#include "level/scene/TileSprite.h"

using namespace engine;

enum { kBeltZ = 13, kArrowZ = 14 };

TilesLayer* TilesLayer::create(TilesLayerData* grid, const Size& size) { return createRef<TilesLayer>(grid, size); }

TilesLayer::TilesLayer() = default;

TilesLayer::~TilesLayer() = default;

bool TilesLayer::init(TilesLayerData* newGrid, const Size& size) {
    if (!newGrid || !Layer::init()) return false;
    grid = newGrid;
    setCascadesOpacity(true);
    setPositionedByAnchor(true);
    setContentSize(size);
    for (const auto& [key, tile] : grid->getAllTileDataDic()) {
        if (tile->getTileType() == kTileNone) continue;
        TileSprite* sprite = TileSprite::create(tile, grid);
        sprite->setPosition(getTilePos(tile->getRow(), tile->getCol()));
        addChild(sprite, tile->getTileType() == kTileEnter ? -1 : 0);
        sprite->addEdges(this);
        if (Node* belt = sprite->getConveyorSprite()) {
            belt->setPosition(sprite->getPosition());
            addChild(belt, kBeltZ);
        }
        tiles.set(key, sprite);
    }
    addArrows();
    return true;
}

Vec2 TilesLayer::getTilePos(int row, int col) const {
    const float tile = ConstantRes::getTileSize();
    return {(static_cast<float>(col) + 0.5f) * tile, getContentSize().height - (static_cast<float>(row) + 0.5f) * tile};
}

// Arrows

void TilesLayer::addArrows() {
    for (const ConveyorData* belt : grid->getAllConveyorData()) {
        for (const TilePos* cell : belt->getAllPos()) {
            ConveyorArrowSprite* arrow = ConveyorArrowSprite::create();
            arrow->setPosition(getTilePos(cell->getRow(), cell->getCol()));
            addChild(arrow, kArrowZ);
            arrow->moveAlongConveyor(cell->getRow(), cell->getCol(), belt, this);
            arrows.add(arrow);
        }
    }
    if (arrows.empty()) return;
    updateConveyArrowRotation(0);
    schedule("updateConveyArrowRotation", 0, [this](float dt) { updateConveyArrowRotation(dt); });
}

static float getTurnTo(Direction direction) {
    constexpr float kRotations[] = {0, -90, 90, -180, 0};
    return kRotations[direction];
}

void TilesLayer::updateConveyArrowRotation(float) {
    for (ConveyorArrowSprite* arrow : arrows) {
        if (arrow->getIsTranfer()) {
            if (arrow->getMirrorSprite()) arrow->getMirrorSprite()->setRotation(getTurnTo(arrow->getConveyorEnterType()));
            arrow->setRotation(getTurnTo(arrow->getConveyorExitType()));
            continue;
        }
        const Vec2 straight = arrow->getPosition() - arrow->getOffsetForRound();
        const Turn turn = getConveyorArrowRotation(straight);
        arrow->setRotation(turn.rotation);
        arrow->setOffsetForRound(turn.offset);
        arrow->setPosition(straight + turn.offset);
    }
}

TilesLayer::Turn TilesLayer::getConveyorArrowRotation(const Vec2& position) const {
    const float tile = ConstantRes::getTileSize(), radius = tile / 2;
    const int row = static_cast<int>((getContentSize().height - position.y) / tile), col = static_cast<int>(position.x / tile);
    const TileData* cell = grid->getTileData(row, col);
    if (!cell || cell->getConveyType() == kConveyNone) return {};
    const auto feeds = [&](int down, int right, ConveyType conveyType) {
        const TileData* other = grid->getTileData(row + down, col + right);
        return other && other->getTileType() != kTileNone && other->getConveyType() == conveyType
            && other->getExitConveyTileRow() == -1;
    };

    // The directions in which the belt enters and leaves the cell, on the screen.
    const ConveyType type = cell->getConveyType();
    constexpr Vec2 kDirections[] = {{0, 1}, {1, 0}, {0, -1}, {-1, 0}};
    constexpr float kRotations[] = {-90, 0, 90, -180};
    const bool isVertical = type == kConveyUp || type == kConveyDown;
    const Vec2 out = kDirections[type];
    Vec2 in = out;
    if (isVertical) {
        if (feeds(0, -1, kConveyRight)) in = kDirections[kConveyRight];
        if (feeds(0, 1, kConveyLeft)) in = kDirections[kConveyLeft];
    } else {
        if (feeds(-1, 0, kConveyDown)) in = kDirections[kConveyDown];
        if (feeds(1, 0, kConveyUp)) in = kDirections[kConveyUp];
    }
    if (in == out) return {kRotations[type], {}};

    // A quarter of a circle round the inner corner, half of it on each side of the middle.
    const Vec2 middle = getTilePos(row, col), away = position - middle;
    const float before = std::clamp(-glm::dot(away, in) / radius, 0.0f, 1.0f), after = std::clamp(glm::dot(away, out) / radius, 0.0f, 1.0f);
    const float progress = (1 - before + after) / 2;
    const float angle = progress * std::numbers::pi_v<float> / 2;
    const Vec2 pivot = middle + (out - in) * radius;
    const Vec2 place = pivot - out * (radius * std::cos(angle)) + in * (radius * std::sin(angle));
    const Vec2 heading = in * std::cos(angle) + out * std::sin(angle);
    return {-std::atan2(heading.y, heading.x) * 180 / std::numbers::pi_v<float>, place - position};
}
