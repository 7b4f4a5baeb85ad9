#include "board/elements/WaterSprite.h"

#include "board/elements/WaterLayer.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/Water.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

WaterSprite* WaterSprite::create(WaterData* data) { return createElement<WaterSprite>(data); }

WaterSprite* WaterSprite::createAMirrorSprite() { return create(getWaterData()); }

WaterData* WaterSprite::getWaterData() const { return dynamic_cast<WaterData*>(getElementData()); }

namespace {
// The picture of a quarter. It depends on whether there is water in the cells at its two sides and at the corner
// between them. `kNoEdge` draws nothing: the inner corner of a neighbour covers this quarter.
enum Edge { kSurrounded, kInnerCorner, kOpenAtSide, kOpenAboveOrBelow, kOuterCorner, kNoEdge };

Edge getEdge(bool hasVertical, bool hasHorizontal, bool hasCorner) {
    if (hasVertical && hasHorizontal) return hasCorner ? kSurrounded : kInnerCorner;
    if (!hasVertical && !hasHorizontal) return kOuterCorner;
    if (hasCorner) return kNoEdge;
    return hasVertical ? kOpenAtSide : kOpenAboveOrBelow;
}

// The quarters are counted top left, top right, bottom left, bottom right.
Sprite* createCarpet(Edge edge, int quarter) {
    constexpr int kPictures[][4] = {{1, 0, 0, 0}, {5, 4, 3, 2}, {12, 11, 12, 11}, {10, 10, 13, 13}, {8, 9, 6, 7}, {}};
    const int picture = kPictures[edge][quarter];
    return picture ? SpriteUtil::create("GameLayer/carpet_" + std::to_string(picture) + ".webp") : nullptr;
}

Sprite* createWater(Edge edge, int quarter) {
    constexpr int kPictures[] = {3, 4, 5, 2, 1, 0};
    if (edge == kNoEdge) return nullptr;
    Sprite* sprite = SpriteUtil::create("GameLayer/water_" + std::to_string(kPictures[edge]) + ".webp");
    const bool right = quarter % 2 == 1, bottom = quarter / 2 == 1;
    if (edge == kSurrounded) return sprite;
    sprite->setFlippedX(edge == kOpenAboveOrBelow ? !right : right);
    sprite->setFlippedY(edge == kInnerCorner ? !bottom : bottom);
    return sprite;
}
}  // namespace

void WaterSprite::refresh(const WaterLayer* layer) {
    const bool isCarpet = getWaterData()->getIsCarpet();
    if (isCarpet) m_pictureNode->setVisible(false);
    else refreshSprite();
    const int row = getRow(), col = getCol();
    const float half = ConstantRes::getTileSize() / 2;
    for (int i = 0; i < 4; ++i) {
        const int up = i / 2 == 0 ? -1 : 1, side = i % 2 == 0 ? -1 : 1;
        const Edge edge = getEdge(layer->showsWater(row + up, col), layer->showsWater(row, col + side),
                                  layer->showsWater(row + up, col + side));
        if (quarters[i]) quarters[i]->removeFromParent();
        quarters[i] = isCarpet ? createCarpet(edge, i) : createWater(edge, i);
        if (!quarters[i]) continue;
        quarters[i]->setAnchor({side < 0 ? 1 : 0, up < 0 ? 0 : 1});
        quarters[i]->setPosition({half, half});
        m_contentNode->addChild(quarters[i], isCarpet ? 0 : -1);
    }
}
