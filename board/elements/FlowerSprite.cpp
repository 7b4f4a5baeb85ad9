#include "board/elements/FlowerSprite.h"

#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "level/model/data/ElementsLayerData.h"
#include "level/model/elements/Flower.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

static constexpr int kHitTag = 6163;

FlowerSprite* FlowerSprite::create(FlowerData* data) { return createElement<FlowerSprite>(data); }

FlowerSprite* FlowerSprite::createAMirrorSprite() { return create(getFlowerData()); }

FlowerData* FlowerSprite::getFlowerData() const { return dynamic_cast<FlowerData*>(getElementData()); }

void FlowerSprite::refreshEdge(const ElementsLayerData* flowers) {
    const int level = getFlowerData()->getFlowerLevel();
    const auto ends = [&](int down, int right) {
        const auto* other = dynamic_cast<FlowerData*>(flowers->getElementData(getRow() + down, getCol() + right));
        return !other || other->getFlowerLevel() != level;
    };
    m_pictureNode->setVisible(false);
    setZOrder(level);                                       // beds of a higher level overlap lower ones
    const Size size = getContentSize();
    for (int i = 0; i < 4; ++i) {
        const int down = i / 2 == 0 ? -1 : 1, right = i % 2 == 0 ? -1 : 1;
        // The pictures form a frame of three by three pieces, numbered from its top left corner.
        const int column = ends(0, right) ? 1 + right : 1, row = ends(down, 0) ? 1 + down : 1;
        const std::string frame = "Perfume/flower_" + std::to_string(level) + "_" + std::to_string(row * 3 + column + 1) + ".png";
        if (corners[i]) {
            corners[i]->setSpriteFrame(frame);
            continue;
        }
        // Neighbours overlap by a point: if they only touched, a gap could show between two pixels.
        corners[i] = SpriteUtil::createWithSpriteFrameName(frame);
        corners[i]->setScale(1 + 4 / size.width);           // fills a quarter of the cell, and overlaps
        corners[i]->setAnchor({right < 0 ? 1 : 0, down < 0 ? 0 : 1});
        corners[i]->setPosition(size.getMiddle() - Vec2(right, -down));
        addChild(corners[i]);
    }
}

void FlowerSprite::clear() {
    if (!canClearNow()) return;
    FlowerData* data = getFlowerData();
    setIsLock(true);
    data->setElementStatus(kElementStatusClearing);
    if (data->getFlowerLevel() < 2) {
        runDisappear(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setFlowerLevel(data->getFlowerLevel() - 1);
        runHit(data->getClearDelay(), {callRefresh(), callDidClear()})->setTag(kHitTag);
    }
    notifyBeginClear();
}

void FlowerSprite::additionalClear(float) {
    FlowerData* data = getFlowerData();
    if (!findAction(kHitTag)) return;
    if (data->getFlowerLevel() > 1) return data->setFlowerLevel(data->getFlowerLevel() - 1);
    stopAction(kHitTag);
    data->setElementStatus(kElementStatusClearing);
    runDisappear(data->getClearDelay());
}

void FlowerSprite::willClear() {
    ClearableSprite::willClear();
    SoundManager::playEffect(kSoundElementGrass);
    playEffect(kAnimationFlowerClear, this);
}
