#include "board/elements/LinkedSprite.h"

#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/CellList.h"
#include "level/model/elements/ElementData.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

LinkedSprite::LinkedSprite() = default;

LinkedSprite::~LinkedSprite() = default;

bool LinkedSprite::initWithLinks(ElementData* data, const CellList& links, const std::string& frame) {
    if (!ElementSprite::init(data)) return false;
    constexpr struct { int down, right; float rotation, x, y, length; } kLines[] = {
        {0, 1, 90, 1, 0, 0.65f}, {1, 0, 0, 0, -1, 0.65f}, {-1, 1, 45, 1, 1, 1}, {-1, -1, -45, -1, 1, 1},
    };
    const float half = ConstantRes::getTileSize() / 2;
    for (const TilePos* link : links) {
        for (const auto& line : kLines) {
            if (link->getRow() != getRow() + line.down || link->getCol() != getCol() + line.right) continue;
            Sprite* picture = SpriteUtil::createWithSpriteFrameName(frame);
            picture->setRotation(line.rotation);
            picture->setScaleY(line.length);
            picture->setPosition(Vec2(half, half) + Vec2(line.x, line.y) * half);
            lines.add(picture);
        }
    }
    return true;
}
