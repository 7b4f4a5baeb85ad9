#include "board/elements/TieSprite.h"

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "level/model/elements/Tie.h"

using namespace engine;

static constexpr int kRiseTag = 191205;
static constexpr int kFull = 3;

static std::string getRiseClip(const TieData* data) { return "Clear" + std::to_string(data->getTieLevel() - 1); }

TieSprite* TieSprite::create(TieData* data) { return createElement<TieSprite>(data); }

bool TieSprite::init(TieData* data) {
    return data && initWithLinks(data, data->getAllLinkedPos(), "GameElement/tie_line.png");
}

TieSprite* TieSprite::createAMirrorSprite() { return create(getTieData()); }

TieData* TieSprite::getTieData() const { return dynamic_cast<TieData*>(getElementData()); }

void TieSprite::refreshSprite() { showFigure(kAnimationTie, "Wait" + std::to_string(getTieData()->getTieLevel())); }

void TieSprite::clear() {
    if (!canClearNow()) return;
    TieData* data = getTieData();
    const float delay = data->getClearDelay();
    beginClear(delay);
    if (data->getTieLevel() >= kFull) {
        runHit(delay, {Delay::create(0.4f / kGameSpeedScale), callDidClear()});
    } else {
        data->setElementStatus(kElementStatusHit);
        data->setTieLevel(data->getTieLevel() + 1);
        runHit(delay)->setTag(kRiseTag);
    }
    notifyBeginClear();
}

void TieSprite::additionalClear(float) {
    TieData* data = getTieData();
    const bool isPending = findAction(kRiseTag);
    if (data->getTieLevel() >= kFull || (!isPending && data->getElementStatus() != kElementStatusHit)) return;
    data->setTieLevel(data->getTieLevel() + 1);
    if (!isPending) playLevelLoss(getRiseClip(data));
}

void TieSprite::willClear() {
    LinkedSprite::willClear();
    if (getElementData()->getElementStatus() == kElementStatusClearing) {
        m_pictureNode->setVisible(false);
        playEffect(kAnimationTie);
    } else {
        playLevelLoss(getRiseClip(getTieData()));
    }
}

void TieSprite::didClear() {
    if (getTieData()->getTieLevel() >= kFull) getElementData()->setCanClear(false);
    LinkedSprite::didClear();
}
