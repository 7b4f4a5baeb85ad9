#include "board/elements/PaintSprite.h"

#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Paint.h"

using namespace engine;

static constexpr int kHitTag = 240412;
static constexpr int kLastLevel = 3;

PaintSprite* PaintSprite::create(PaintData* data) { return createElement<PaintSprite>(data); }

PaintSprite* PaintSprite::createAMirrorSprite() { return create(getPaintData()); }

PaintData* PaintSprite::getPaintData() const { return dynamic_cast<PaintData*>(getElementData()); }

void PaintSprite::refreshSprite() {
    const bool isNew = !m_pictureNode;
    SkeletonAnimation* figure = showFigure(kAnimationPaint, "Wait" + std::to_string(4 - getPaintData()->getPaintLevel()));
    if (figure && isNew) figure->setSkin(std::to_string(getPaintData()->getElementColor()));
}

void PaintSprite::takeColor() {
    const ElementData* by = getPaintData()->getClearByElementData();
    const bool isCandy = by && by->getElementType() == kElementCandy && by->getElementColor() > kElementColorNone;
    getPaintData()->setElementColor(isCandy ? by->getElementColor() : GameController::sharedInstance()->randomCandyColor());
    isColoring = true;
}

void PaintSprite::clear() {
    if (!canClearNow()) return;
    PaintData* data = getPaintData();
    const float delay = data->getClearDelay();
    const int level = data->getPaintLevel();
    const bool isColored = data->getElementColor() > kElementColorNone;
    setIsLock(true);
    copyClearGroup();
    if (isColored) {
        data->setElementStatus(kElementStatusClearing);
        offerToGoals(delay);
    } else {
        takeColor();
    }
    if (isColored && level >= kLastLevel) {
        runHit(delay);
    } else {
        data->setElementStatus(kElementStatusHit);
        if (isColored) data->setPaintLevel(level + 1);
        runHit(delay)->setTag(kHitTag);
    }
    notifyBeginClear();
}

void PaintSprite::playHit(const std::string& clip) {
    if (SkeletonAnimation* figure = getPictureSkeleton()) figure->setSkin(std::to_string(getPaintData()->getElementColor()));
    playLevelLoss(clip);
}

void PaintSprite::willClear() {
    ClearableSprite::willClear();
    const int level = getPaintData()->getPaintLevel();
    if (getElementData()->getElementStatus() != kElementStatusHit) {
        m_pictureNode->setVisible(false);
        playEffect(kAnimationPaint, this);
        run(Sequence::create({Delay::create(0.1f), callDidClear()}));
    } else {
        playHit(isColoring ? "Color" + std::to_string(4 - level) : level == kLastLevel ? "Clear2" : "Clear3");
        isColoring = false;
    }
}

void PaintSprite::runLastHit(float delay) {
    getElementData()->setElementStatus(kElementStatusClearing);
    offerToGoals(getPaintData()->getClearDelay());
    runHit(delay, {callDidClear()});
}

void PaintSprite::additionalClear(float delay) {
    PaintData* data = getPaintData();
    const int level = data->getPaintLevel();
    if (findAction(kHitTag)) {
        if (level < kLastLevel) return data->setPaintLevel(level + 1);
        stopAction(kHitTag);
        return runLastHit(data->getClearDelay());
    }
    SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || data->getElementStatus() != kElementStatusHit) return;
    const std::string clip = figure->getPlaying();
    const bool takesColor = clip.starts_with("Color");
    if (level < kLastLevel && (takesColor || (clip == "Clear3" && level == 2))) {
        data->setPaintLevel(level + 1);
        playHit(level + 1 == kLastLevel ? "Clear2" : "Clear3");
    } else if (level >= kLastLevel && (takesColor || clip == "Clear2")) {
        figure->setCompleteListener(nullptr);
        runLastHit(delay);
    }
}

void PaintSprite::clearCompletely() {
    if (!canClearNow()) return;
    PaintData* data = getPaintData();
    data->setPaintLevel(kLastLevel);                        // goals count only the last level (`countsNow`)
    beginClearWithoutWater(data->getClearDelay());
    runHit(data->getClearDelay());
    notifyBeginClear();
}
