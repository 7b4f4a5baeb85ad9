#include "board/elements/NestleSprite.h"

#include <algorithm>

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Nestle.h"

using namespace engine;

static constexpr int kHitTag = 6165;
static constexpr float kFlight = 0.8f;

NestleSprite* NestleSprite::create(NestleData* data) { return createElement<NestleSprite>(data); }

NestleSprite* NestleSprite::createAMirrorSprite() { return create(getNestleData()); }

NestleData* NestleSprite::getNestleData() const { return dynamic_cast<NestleData*>(getElementData()); }

void NestleSprite::refreshSprite() {
    const std::string level = std::to_string(getNestleData()->getNestleLevel());
    const bool isNew = !m_pictureNode, hasBird = getNestleData()->getHasBird();
    SkeletonAnimation* figure = showFigure(kAnimationNestle, (hasBird ? "WaitBird" : "Wait") + level);
    if (!figure || isNew || !hasBird) return;
    if (figure->play("BirdIn" + level, false) >= 0) figure->queue("WaitBird" + level, true);
}

void NestleSprite::showBird() {
    if (getElementData()->getElementStatus() == kElementStatusIdle) refreshSprite();
}

void NestleSprite::flyBird(float delay) {
    if (birdFlyCallback) birdFlyCallback(this, delay);
}

void NestleSprite::runFall(float delay) {
    runHit(delay, {Delay::create(2 * kHalfCommonDisappearTime), callDidClear()});
}

void NestleSprite::clear() {
    if (!canClearNow()) return;
    NestleData* data = getNestleData();
    setIsLock(true);
    copyClearGroup();
    if (data->getNestleLevel() < 2) {
        data->setElementStatus(kElementStatusClearing);
        runFall(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setNestleLevel(data->getNestleLevel() - 1);
        runHit(data->getClearDelay())->setTag(kHitTag);
    }
    notifyBeginClear();
}

void NestleSprite::clearCompletely() {
    if (!canClearNow()) return;
    NestleData* data = getNestleData();
    setIsLock(true);
    copyClearGroup();
    data->setElementStatus(kElementStatusClearing);
    data->setNestleLevel(1);
    data->setIsClearCompletely(true);
    runFall(data->getClearDelay());
    notifyBeginClear();
}

void NestleSprite::willClear() {
    const bool hadBird = getNestleData()->getHasBird();
    flyBird(kFlight);
    offerToGoals(0);                                        // a goal takes the bird if it found no other nest
    ClearableSprite::willClear();
    if (getElementData()->getElementStatus() == kElementStatusClearing) {
        playEffect(kAnimationNestle);
        m_pictureNode->setVisible(false);
    } else {
        playLevelLoss((hadBird ? "BirdOut" : "Clear") + std::to_string(getNestleData()->getNestleLevel() + 1));
    }
}

void NestleSprite::additionalClear(float delay) {
    NestleData* data = getNestleData();
    const int level = data->getNestleLevel();
    if (const Action* hit = findAction(kHitTag)) {
        if (level > 1) {
            flyBird(delay);
            return data->setNestleLevel(level - 1);
        }
        const float later = std::max(delay, data->getClearDelay() + 0.4f - hit->getElapsed());
        stopAction(kHitTag);
        copyClearGroup();
        data->setElementStatus(kElementStatusClearing);
        return runFall(later);
    }

    // The animation of the previous hit may still be playing.
    const SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || !figure->isVisible() || data->getElementStatus() != kElementStatusHit) return;
    const std::string playing = figure->getPlaying(), clip = playing.starts_with("BirdOut") ? "BirdOut" : "Clear";
    if (playing != clip + std::to_string(level + 1)) return;
    flyBird(delay + kFlight);
    if (level > 1) {
        data->setNestleLevel(level - 1);
        playLevelLoss(clip + std::to_string(level));
    } else {
        data->setElementStatus(kElementStatusClearing);
        offerToGoals(delay);
        copyClearGroup();
        playEffect(kAnimationNestle);
        m_pictureNode->setVisible(false);
        run(Sequence::create({Delay::create(2 * kHalfCommonDisappearTime), callDidClear()}));
    }
}
