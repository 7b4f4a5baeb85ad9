#include "board/elements/StatueSprite.h"

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Statue.h"

using namespace engine;

static constexpr int kHitTag = 22920;

static std::string getClip(int level) { return "Clear" + std::to_string(level); }

StatueSprite* StatueSprite::create(StatueData* data) { return createElement<StatueSprite>(data); }

StatueSprite* StatueSprite::createAMirrorSprite() { return create(getStatueData()); }

StatueData* StatueSprite::getStatueData() const { return dynamic_cast<StatueData*>(getElementData()); }

void StatueSprite::refreshSprite() {
    showFigure(kAnimationStatue, "Wait" + std::to_string(getStatueData()->getStatueLevel()));
}

void StatueSprite::clear() {
    if (!canClearNow()) return;
    StatueData* data = getStatueData();
    beginClearWithoutWater(data->getClearDelay());
    if (data->getStatueLevel() < 2) {
        runHit(data->getClearDelay());
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setStatueLevel(data->getStatueLevel() - 1);
        runHit(data->getClearDelay())->setTag(kHitTag);
    }
    notifyBeginClear();
}

void StatueSprite::playLast() {
    if (SkeletonAnimation* figure = getPictureSkeleton()) {
        figure->setCompleteListener(nullptr);
        figure->play(getClip(1), false);
    }
    run(Sequence::create({Delay::create(0.45f / kGameSpeedScale), callDidClear()}));
}

void StatueSprite::willClear() {
    ClearableSprite::willClear();
    if (breaksAtOnce) playEffect(kAnimationStatue);
    else if (getElementData()->getElementStatus() == kElementStatusHit) playLevelLoss(getClip(getStatueData()->getStatueLevel() + 1));
    else playLast();
}

void StatueSprite::additionalClear(float delay) {
    StatueData* data = getStatueData();
    const int level = data->getStatueLevel();
    if (findAction(kHitTag)) {
        if (level > 1) return data->setStatueLevel(level - 1);
        stopAction(kHitTag);
        beginClearWithoutWater(delay);
        runDisappear(delay);
        return;
    }
    const SkeletonAnimation* figure = getPictureSkeleton();
    if (!figure || data->getElementStatus() != kElementStatusHit || figure->getPlaying() != getClip(level + 1)) return;
    if (level > 1) {
        data->setStatueLevel(level - 1);
        playLevelLoss(getClip(level));
    } else {
        beginClearWithoutWater(delay);
        playLast();
        ClearableSprite::willClear();
    }
}

void StatueSprite::clearCompletely() {
    if (!canClearNow()) return;
    breaksAtOnce = true;
    getStatueData()->setStatueLevel(1);                     // goals count only the last level (`countsNow`)
    beginClearWithoutWater(getStatueData()->getClearDelay());
    runDisappear(getStatueData()->getClearDelay());
    notifyBeginClear();
}
