#include "board/sprites/MoveableSprite.h"

#include <algorithm>
#include <cmath>

#include "board/effects/AnimationController.h"
#include "board/rules/BoardTimes.h"
#include "board/rules/GameController.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/config/TilePos.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/model/elements/MoveableElementData.h"
#include "level/model/elements/RingBox.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
enum { kHintTag = 1, kReboundTag = 312 };

float getStartVelocity() { return ConstantRes::getElementStartMoveVelocity() * kGameSpeedScale; }
float getMaxVelocity() { return ConstantRes::getElementMaxMoveVelocity() * kGameSpeedScale; }
float getGravity() { return ConstantRes::getElementMoveStartGravity() * kGameSpeedScale; }

Vec2 toVec2(Direction direction) { return DirectionToVec2::getVec2WithDirection(direction); }

// `beyond` leads from a point to the piece. True when the piece has reached or passed the point in its direction.
bool isPassed(const Vec2& beyond, const Vec2& direction) {
    return (beyond.x == 0 && beyond.y == 0) || glm::dot(beyond, direction) > 0;
}

TimedAction* blink(float seconds, uint8_t low) {
    return Sequence::create({FadeTo::create(seconds, low), FadeTo::create(seconds, 255)});
}

Sprite* addOverlay(Node* parent, const std::string& frame, int z) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName(frame);
    picture->setPosition(parent->getContentSize().getMiddle());
    parent->addChild(picture, z);
    return picture;
}
}  // namespace

MoveableSprite::MoveableSprite() : moveVelocity(getStartVelocity()) {}

MoveableSprite::~MoveableSprite() = default;

// Selection and swaps

void MoveableSprite::selected() {
    if (m_selectedFrame) return;
    m_selectedFrame = addOverlay(this, "GameLayerUI/SelectedFrame.png", 0);
    m_selectedFrame->run(Forever::create(blink(0.5f, 128)));
}

void MoveableSprite::unselected() {
    if (m_selectedFrame) m_selectedFrame->removeFromParent();
    m_selectedFrame = nullptr;
}

void MoveableSprite::runExchangeAction(const Vec2& target, bool isFront) {
    constexpr float kHalf = kElementSwapTime / 2;
    ElementData* data = getElementData();
    if (getIsLock() || data->getElementStatus() != kElementStatusIdle || !data->getCanExchange()) return;
    setIsLock(true);
    data->setElementStatus(kElementStatusSwapping);
    setIsExchangeFront(isFront);
    run(Sequence::create({MoveTo::create(kElementSwapTime, target), Call::create([this] { exchangeDone(); })}));
    run(Sequence::create({ScaleTo::create(kHalf, isFront ? 1.3f : 0.7f), ScaleTo::create(kHalf, 1)}));
}

void MoveableSprite::exchangeDone() {
    getElementData()->setElementStatus(kElementStatusIdle);
    unlock();
    if (const auto done = exchangeDoneCallback) done(this);
}

void MoveableSprite::playGlovePickAni() {
    const int z = m_pictureNode->getZOrder();
    if (!m_gloveTopAnimation) m_gloveTopAnimation = addFigure(kAnimationGlove, z + 1);
    if (!m_gloveBottomAnimation) m_gloveBottomAnimation = addFigure(kAnimationGlove, z - 1);
    for (const auto& [glove, clip] : {std::pair{m_gloveTopAnimation, "PickUp"}, {m_gloveBottomAnimation, "PickDown"}}) {
        if (!glove) continue;
        glove->setVisible(true);
        glove->setCompleteListener(nullptr);
        glove->play(clip, false);
    }
}

void MoveableSprite::playGlovePutAni() {
    for (const auto& [glove, clip] : {std::pair{m_gloveTopAnimation, "PutUp"}, {m_gloveBottomAnimation, "PutDown"}}) {
        if (!glove) continue;
        glove->setCompleteListener([glove = glove](const std::string&) { glove->setVisible(false); });
        if (glove->play(clip, false) < 0) glove->setVisible(false);
    }
}

// Falling

void MoveableSprite::moveAlongPath(const Vector<TilePos*>& path) {
    if (path.size() < 2) return;
    ElementData* data = getElementData();
    const ElementStatus status = data->getElementStatus();
    if (status == kElementStatusMoving) {
        if (m_repairPath.empty() || path.at(path.size() - 1) != m_repairPath.at(m_repairPath.size() - 1)) return;
        for (int i = path.size() - 2; i >= 0; --i) m_repairPath.add(path.at(i));
        setRow(path.at(0)->getRow());
        setCol(path.at(0)->getCol());
        return;
    }
    if (status != kElementStatusIdle && status != kElementStatusStopped) return;
    if (status == kElementStatusStopped) setPosition(m_endPosition);
    data->setElementStatus(kElementStatusMoving);
    m_repairPath = path;
    m_repairPath.reverse();
    if (!m_lastTilePos) m_lastTilePos = m_repairPath.at(0);
    m_repairPath.removeAt(0);
    setRow(path.at(0)->getRow());                       // in the model, the piece is at its destination from now on
    setCol(path.at(0)->getCol());
    setIsLock(true);
}

void MoveableSprite::moveToNextTilePos() {
    if (m_repairPath.empty()) {
        m_lastTilePos = m_targetTilePos = nullptr;
        return;
    }
    if (m_targetTilePos) m_lastTilePos = m_targetTilePos;
    m_targetTilePos = m_repairPath.at(0);
    if (m_targetTilePos->getIsPortal()) beginPortal();
    if (getIsMovingToEnter()) return;                   // `createNewElement` has set the direction

    const Vec2 old = m_direction;
    if (m_targetTilePos->getIsPortal()) {
        m_direction = toVec2(m_lastTilePos->getExitDirection());
    } else {
        m_direction = {m_targetTilePos->getCol() - m_lastTilePos->getCol(),
                       m_lastTilePos->getRow() - m_targetTilePos->getRow()};
    }
    if (getIsBounding()) m_originPosBeforeBound = m_targetTilePos->getPosition();
    const bool startsInBounce = old == Vec2() && getIsBounding();
    if (m_direction == old || startsInBounce || m_direction == Vec2()) return;

    // At a corner, the distance by which the piece has overshot the cell is turned into the new direction.
    const Vec2 last = m_lastTilePos->getPosition();
    setPosition(last + glm::normalize(m_direction) * glm::distance(getPosition(), last));
}

void MoveableSprite::beginPortal() {
    AnimationController::sharedInstance()->playPortalAnimation(m_lastTilePos->getRow(), m_lastTilePos->getCol());
    MoveableSprite* mirror = createAMirrorSprite();
    const float behind = ConstantRes::getTileSize() - glm::distance(getPosition(), m_lastTilePos->getPosition());
    mirror->setPosition(m_targetTilePos->getPosition() - toVec2(m_targetTilePos->getEnterDirection()) * behind);
    const RefPtr<MoveableSprite> kept(mirror);
    if (const auto begin = beginPortalCallback) begin(this, mirror);
    forgetMirror();
    m_mirrorSprite = mirror;
}

// The piece moves on until it is a whole tile inside the portal. Then it is put to the other side.
bool MoveableSprite::passPortal(Vec2& position, Vec2& target) {
    const Vec2 exit = m_lastTilePos->getPosition() + toVec2(m_lastTilePos->getExitDirection()) * ConstantRes::getTileSize();
    const Vec2 beyond = position - exit;
    target = exit;
    if (!isPassed(beyond, m_direction)) return false;
    target = m_targetTilePos->getPosition();
    position = target + beyond;
    const RefPtr<ElementSprite> mirror(m_mirrorSprite);
    if (const auto end = endPortalCallback) end(this, dynamic_cast<MoveableSprite*>(mirror.get()));
    forgetMirror();
    m_targetTilePos->setIsPortal(false);
    return true;
}

void MoveableSprite::updateForMoving(float dt) {
    if (m_repairPath.empty()) return;
    if (!m_targetTilePos) moveToNextTilePos();

    Vec2 position = getPosition() + m_direction * getMoveVelocity() * dt;
    setMoveVelocity(std::min(getMoveVelocity() + getGravity() * dt, getMaxVelocity()));
    Vec2 target = m_targetTilePos->getPosition();
    if (m_targetTilePos->getIsPortal()) passPortal(position, target);
    if (getIsMovingToEnter() && !isVisible()) setVisible(true);

    if (isPassed(position - target, m_direction)) {
        setPosition(position);
        reachTarget();
        if (m_targetTilePos) position = getPosition();
    }
    if (!m_targetTilePos) {
        // A new path that follows at once begins at `m_endPosition`: as far beyond the target as the piece has come in
        // this frame, but at most one cell.
        const float beyond = glm::distance(position, target), tile = ConstantRes::getTileSize();
        m_endPosition = beyond > tile ? target + (position - target) * (tile / beyond) : position;
        position = target;
    }
    setPosition(position);
}

void MoveableSprite::reachTarget() {
    m_repairPath.removeAt(0);
    if (getIsMovingToEnter()) {
        setIsMovingToEnter(false);
        TileData* tile = GameController::sharedInstance()->getTileData(m_lastTilePos->getRow(), m_lastTilePos->getCol());
        if (tile && tile->getTileType() == kTileEnter) tile->setSavedMoveVelocityForEnter(getMoveVelocity());
        if (const auto entered = enterFinishCallback) entered(this);
    }
    moveToNextTilePos();
}

void MoveableSprite::pauseMoving() {
    setIsMovingPaused(true);
    getElementData()->setElementStatus(kElementStatusIdle);
    unlock();
}

void MoveableSprite::stopMoveWithoutResetData() {
    getElementData()->setElementStatus(kElementStatusStopped);
    unlock();
}

void MoveableSprite::stopMoveAndResetMoveData() {
    getElementData()->setElementStatus(kElementStatusIdle);
    unlock();
    TileData* tile = GameController::sharedInstance()->getTileData(getRow(), getCol());
    if (tile && tile->getTileType() == kTileEnter) tile->setSavedMoveVelocityForEnter(getStartVelocity());
    m_velocityAtStop = getMoveVelocity();
    m_direction = m_endPosition = {};
    setMoveVelocity(getStartVelocity());
    if (!m_mirrorSprite) return;
    const RefPtr<ElementSprite> mirror(m_mirrorSprite);
    if (const auto end = endPortalCallback) end(this, dynamic_cast<MoveableSprite*>(mirror.get()));
    forgetMirror();
}

// Bouncing

void MoveableSprite::rebound(const Vec2& direction) {
    const auto* box = dynamic_cast<RingBoxData*>(getElementData());
    if (getIsBounding() || (box && box->getIsBarrier())) return;
    setIsBounding(true);
    m_originPosBeforeBound = getPosition();
    if (m_shadowSprite) m_shadowSprite->setVisible(true);

    constexpr float kHop = 0.075f;
    const float force = (m_velocityAtStop - getStartVelocity()) / (getMaxVelocity() - getStartVelocity());
    const float height = px(25) * force * force;
    Vector<TimedAction*> hops;
    const auto hop = [&](float rise) {
        hops.add(Ease::create(MoveBy::create(kHop, direction * rise), Easing::sineOut));
        hops.add(Ease::create(MoveBy::create(kHop, direction * -rise), Easing::sineIn));
    };
    if (force < 0.8f) {
        hop(height / 2);
    } else {
        hop(height);
        hop(height * 0.3f);
        hop(height * force * 0.09f);
    }
    hops.add(Call::create([this] {
        setIsBounding(false);
        if (m_shadowSprite) m_shadowSprite->setVisible(false);
    }));
    m_pictureNode->run(Sequence::create(hops))->setTag(kReboundTag);
}

bool MoveableSprite::getIsBoundingWithCheckAction() const {
    return getIsBounding() && m_pictureNode->findAction(kReboundTag);
}

void MoveableSprite::stopPushAndBack() {
    if (!getIsBounding()) return;
    setIsBounding(false);
    setPosition(m_originPosBeforeBound);
}

// Hints

void MoveableSprite::wobble(TimedAction* movement) {
    m_positionBeforeHint = getPosition();
    run(Forever::create(Sequence::create({movement, Delay::create(1)})))->setTag(kHintTag);
    if (getElementData()->getElementType() != kElementEffect) addHintFrame();
}

void MoveableSprite::addHintFrame() {
    if (m_hintFrame) m_hintFrame->removeFromParent();
    m_hintFrame = addOverlay(m_contentNode, getElementData()->getHintFrameName(), 2);
    m_hintFrame->run(Forever::create(blink(0.8f, 0)));
}

void MoveableSprite::runHintAction() {
    auto* breathe = Sequence::create({ScaleTo::create(0.5f, 1.05f), ScaleTo::create(0.5f, 1)});
    auto* rock = Sequence::create({RotateTo::create(0.1333333f, -5), RotateTo::create(0.2666667f, 5),
                                   RotateTo::create(0.2666667f, -5), RotateTo::create(0.1333333f, 0)});
    wobble(Together::create({breathe, rock}));
}

void MoveableSprite::runHintActionWithMove(Direction direction) {
    const Vec2 place = getPosition(), offset = toVec2(direction) * ConstantRes::getTileSize() * 0.22f;
    auto* breathe = Sequence::create({ScaleTo::create(0.4f, 1.05f), Delay::create(0.2f), ScaleTo::create(0.4f, 1)});
    auto* nudge = Sequence::create({MoveTo::create(0.35f, place + offset), MoveTo::create(0.15f, place + offset * 0.8f),
                                    MoveTo::create(0.15f, place + offset), MoveTo::create(0.35f, place)});
    wobble(Together::create({breathe, nudge}));
}

void MoveableSprite::runHintLightAction() {
    if (m_hintLight) m_hintLight->removeFromParent();
    m_hintLight = nullptr;
    const auto* data = dynamic_cast<MoveableElementData*>(getElementData());
    if (!data || data->getGuideLightName().empty()) return;
    m_hintLight = addOverlay(m_contentNode, data->getGuideLightName(), 1);
    m_hintLight->run(Forever::create(blink(0.8f, 0)));
}

void MoveableSprite::stopHintAction() {
    if (!findAction(kHintTag)) return;
    stopAction(kHintTag);
    setScale(1);
    setPosition(m_positionBeforeHint);
    setRotation(0);
    if (m_hintFrame) m_hintFrame->setVisible(false);
}

void MoveableSprite::stopHintLightAction() {
    if (m_hintLight) m_hintLight->setVisible(false);
}
