#include "board/elements/CrystalSprite.h"

#include <algorithm>

#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Crystal.h"

using namespace engine;

static constexpr int kHitTag = 22921;
static constexpr int kCharged = 4;

CrystalSprite* CrystalSprite::create(CrystalData* data) { return createElement<CrystalSprite>(data); }

CrystalSprite* CrystalSprite::createAMirrorSprite() { return create(getCrystalData()); }

CrystalData* CrystalSprite::getCrystalData() const { return dynamic_cast<CrystalData*>(getElementData()); }

void CrystalSprite::playClip(const std::string& clip, bool loop) {
    SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure) return;
    blendInto(figure, clip);
    figure->setCompleteListener(nullptr);
    figure->play(clip, loop);
}

void CrystalSprite::playClipThen(const std::string& clip, const std::function<void()>& next) {
    if (SkeletonAnimation* figure = getPictureSkeleton()) blendInto(figure, clip);
    playThen(getPictureSkeleton(), clip, next);
}

void CrystalSprite::refreshSprite() {
    const std::string clip = "Wait" + std::to_string(getCrystalData()->getCrystalLevel());
    if (m_pictureNode && getPictureSkeleton()) return playClip(clip, true);
    SkeletonAnimation* figure = showFigure(kAnimationCrystal, clip);
    if (figure) figure->setSkin(ElementData::getColorName(getElementData()->getElementColor()));
}

void CrystalSprite::clear() {
    if (!canClearNow()) return;
    CrystalData* data = getCrystalData();
    beginClear(data->getClearDelay());
    data->setElementStatus(kElementStatusHit);
    data->setCrystalLevel(data->getCrystalLevel() + 1);
    runHit(data->getClearDelay())->setTag(kHitTag);
    notifyBeginClear();
    GameController::sharedInstance()->clearInOtherLayerWhenCandyClear(this);
}

void CrystalSprite::additionalClear(float) {
    CrystalData* data = getCrystalData();
    if (data->getElementStatus() != kElementStatusHit || isReleasing) return;
    data->setCrystalLevel(std::min(data->getCrystalLevel() + 1, kCharged));
}

void CrystalSprite::willClear() {
    ClearableSprite::willClear();
    playClipThen("Clear" + std::to_string(getCrystalData()->getCrystalLevel() - 1), [this] {
        if (getCrystalData()->getCrystalLevel() < kCharged) refreshSprite();
        didClear();
    });
}

void CrystalSprite::waitForRelease() {
    setIsLock(true);
    getElementData()->setElementStatus(kElementStatusHit);
    playClip("Wait4", true);
}

void CrystalSprite::playReleaseAni() {
    setIsLock(true);
    isReleasing = true;
    getElementData()->setElementStatus(kElementStatusHit);
    getCrystalData()->setCrystalLevel(1);
    playClipThen("Clear4", [this] {
        isReleasing = false;
        refreshSprite();
        getElementData()->setElementStatus(kElementStatusIdle);
        unlock();
    });
}
