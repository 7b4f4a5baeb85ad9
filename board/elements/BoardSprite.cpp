#include "board/elements/BoardSprite.h"

#include "board/effects/AnimationController.h"
#include "engine/actions/Actions.h"
#include "level/model/elements/Board.h"

using namespace engine;

BoardSprite* BoardSprite::create(BoardData* data) { return createElement<BoardSprite>(data); }

BoardSprite* BoardSprite::createAMirrorSprite() { return create(getBoardData()); }

BoardData* BoardSprite::getBoardData() const { return dynamic_cast<BoardData*>(getElementData()); }

void BoardSprite::refreshSprite() {
    const BoardData* data = getBoardData();
    if (data->getBoardLevel() == BoardData::kPermanentLevel) {
        ElementSprite::refreshSprite();
        m_pictureNode->setRotation(data->getIsBot() ? 90 : 0);
    } else {
        const std::string clip = data->getIsBot() ? "Horizontal_Wait" : "Vertical_Wait";
        showFigure(kAnimationBoard, clip + std::to_string(data->getBoardLevel()));
        m_pictureNode->setVisible(data->getElementStatus() != kElementStatusClearing);
    }
    const Size size = getContentSize();
    m_pictureNode->setPosition(data->getIsBot() ? Vec2(size.width / 2, 0) : Vec2(size.width, size.height / 2));
}

void BoardSprite::clear() {
    if (!canClearNow()) return;
    BoardData* data = getBoardData();
    beginClearWithoutWater(data->getClearDelay());
    if (data->getBoardLevel() > 1) {
        data->setElementStatus(kElementStatusHit);
        data->setBoardLevel(data->getBoardLevel() - 1);
    }
    runHit(data->getClearDelay(), {Delay::create(0.2f), callRefresh(), callDidClear()});
    notifyBeginClear();
}

void BoardSprite::clearCompletely() {
    if (!canClearNow()) return;
    BoardData* data = getBoardData();
    data->setBoardLevel(1);                                 // goals count only the last level (`countsNow`)
    beginClearWithoutWater(data->getClearDelay());
    runHit(data->getClearDelay(), {Delay::create(0.8f), callDidClear()});
    notifyBeginClear();
}

void BoardSprite::willClear() {
    ClearableSprite::willClear();
    refreshSprite();
    AnimationController::sharedInstance()->playSpineAnimation(kAnimationBoard, m_pictureNode->toWorld({0, 0}), this);
}
