#include "board/elements/PerfumeSprite.h"

#include <algorithm>

#include "level/model/config/ConstantRes.h"
#include "level/model/elements/Perfume.h"

using namespace engine;

PerfumeSprite* PerfumeSprite::create(PerfumeData* data) { return createElement<PerfumeSprite>(data); }

PerfumeSprite* PerfumeSprite::createAMirrorSprite() { return create(getPerfumeData()); }

PerfumeData* PerfumeSprite::getPerfumeData() const { return dynamic_cast<PerfumeData*>(getElementData()); }

bool PerfumeSprite::init(PerfumeData* data) {
    if (!ElementSprite::init(data)) return false;
    const float factor = static_cast<float>(data->getMultiples()) * 0.5f;
    m_pictureNode->setScale(factor);
    const int turn = data->getRotate();
    if (turn >= 0 && turn <= 3) {
        m_pictureNode->setRotation(static_cast<float>(turn) * 90);
        Size size = m_pictureNode->getContentSize();
        if (turn % 2 == 1) std::swap(size.width, size.height);
        setContentSize({size.width * factor, size.height * factor});
    }
    const Size size = getContentSize();
    m_contentNode->setContentSize(size);
    m_contentNode->setPosition(size.getMiddle());
    m_pictureNode->setPosition(size.getMiddle());
    return true;
}

Vec2 PerfumeSprite::getPositionBaseLeftUp() const {
    Vec2 farthest;                                          // x is the row, y the column
    for (const lumaro2d::LMVec2* cell : getPerfumeData()->getOccupiedTiles()) {
        farthest = {std::max(farthest.x, cell->getVec2().x - static_cast<float>(getRow())),
                    std::max(farthest.y, cell->getVec2().y - static_cast<float>(getCol()))};
    }
    return Vec2(farthest.y, -farthest.x) * ConstantRes::getTileSize() / 2.0f;
}
