#include "board/elements/PinataCandySprite.h"

#include "level/model/elements/PinataCandy.h"

PinataCandySprite* PinataCandySprite::create(PinataCandyData* data) { return createElement<PinataCandySprite>(data); }

PinataCandySprite* PinataCandySprite::createAMirrorSprite() { return create(getPinataCandyData()); }

PinataCandyData* PinataCandySprite::getPinataCandyData() const { return dynamic_cast<PinataCandyData*>(getElementData()); }

void PinataCandySprite::clear() {
    if (!canClearNow()) return;
    beginClearWithoutWater(getPinataCandyData()->getClearDelay());
    runDisappear(getPinataCandyData()->getClearDelay());
    notifyBeginClear();
}

void PinataCandySprite::willClear() {
    ClearableSprite::willClear();
    m_pictureNode->setVisible(false);
    playEffect(kAnimationPinata, this);
}
