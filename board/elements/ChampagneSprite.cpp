#include "board/elements/ChampagneSprite.h"

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Champagne.h"

using namespace engine;

ChampagneSprite* ChampagneSprite::create(ChampagneData* data) { return createElement<ChampagneSprite>(data); }

ChampagneSprite* ChampagneSprite::createAMirrorSprite() { return create(getChampagneData()); }

ChampagneData* ChampagneSprite::getChampagneData() const { return dynamic_cast<ChampagneData*>(getElementData()); }

void ChampagneSprite::clear() {
    if (!canClearNow()) return;
    beginClearWithoutWater(getChampagneData()->getClearDelay());
    runHit(getChampagneData()->getClearDelay(), {Delay::create(kHalfCommonDisappearTime), callDidClear()});
    notifyBeginClear();
}

void ChampagneSprite::beginToWait() {
    if (!waitAnimation) waitAnimation = addFigure(kAnimationChampagne, 0);
    if (!waitAnimation) return;
    waitAnimation->play("Wait", true);
    m_pictureNode->setVisible(false);
}

void ChampagneSprite::disappear() {
    setCollected(true);
    if (waitAnimation) waitAnimation->setVisible(false);
    m_pictureNode->setVisible(true);
    run(Sequence::create({ScaleTo::create(kHalfCommonDisappearTime, 1.05f), ScaleTo::create(kHalfCommonDisappearTime, 0),
                          RemoveSelf::create()}));
}
