#include "board/sprites/ElementSprite.h"

#include "board/resources/GameAnimationCache.h"
#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/sprites/Sprite.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/model/elements/ElementData.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

enum { kShadowZ = -1, kLockZ = 3, kWrapperZ = 4 };

ElementSprite::ElementSprite() = default;

ElementSprite::~ElementSprite() = default;

bool ElementSprite::init(ElementData* data) {
    if (!data || !Node::init()) return false;
    const float size = ConstantRes::getTileSize();
    m_elementData = data;
    setCascadesColor(true);
    setCascadesOpacity(true);
    setContentSize({size, size});
    setAnchor({0.5f, 0.5f});

    m_contentNode = Node::create();
    m_contentNode->setContentSize({size, size});
    m_contentNode->setAnchor({0.5f, 0.5f});
    m_contentNode->setPosition({size / 2, size / 2});
    m_contentNode->setCascadesOpacity(true);
    addChild(m_contentNode);
    refreshSprite();
    if (data->getIsCovered()) setIsLock(true);
    return true;
}

void ElementSprite::setRow(int row) { m_elementData->setRow(row); }
void ElementSprite::setCol(int col) { m_elementData->setCol(col); }
int ElementSprite::getRow() const { return m_elementData->getRow(); }
int ElementSprite::getCol() const { return m_elementData->getCol(); }

bool ElementSprite::isAtRest() const {
    return !getIsLock() && getElementData()->getElementStatus() == kElementStatusIdle;
}

Vec2 ElementSprite::getWorldCenter() const { return NodeUtil::getWorldMiddle(this); }

void ElementSprite::stopAllActionCauseSkip() {
    stopActions();
    m_contentNode->stopActions();
}

// Pictures

SkeletonAnimation* ElementSprite::getPictureSkeleton() const { return dynamic_cast<SkeletonAnimation*>(m_pictureNode); }

Sprite* ElementSprite::getPictureSprite() const { return dynamic_cast<Sprite*>(m_pictureNode); }

SkeletonAnimation* ElementSprite::addFigure(GameAnimation animation, int z) const {
    SkeletonAnimation* figure = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(animation);
    if (!figure) return nullptr;
    figure->setPosition(m_contentNode->getContentSize().getMiddle());
    m_contentNode->addChild(figure, z);
    return figure;
}

SkeletonAnimation* ElementSprite::showFigure(GameAnimation animation, const std::string& clip) {
    if (!m_pictureNode) m_pictureNode = addFigure(animation, 0);
    SkeletonAnimation* figure = getPictureSkeleton();
    if (figure) {
        figure->setCompleteListener(nullptr);
        figure->play(clip, true);
    } else {
        setPicture(m_elementData->getFrameName());
    }
    return figure;
}

void ElementSprite::blendInto(SkeletonAnimation* figure, const std::string& clip) {
    if (!figure->getPlaying().empty()) figure->setMix(figure->getPlaying(), clip, 0.2f);
}

static void changeFrame(Sprite* picture, const std::string& name) {
    if (SpriteFrame* frame = SpriteFrameCache::getFrame(name)) picture->setSpriteFrame(frame);
}

static Sprite* addSprite(Node* content, const std::string& name, int z) {
    Sprite* picture = SpriteUtil::createWithSpriteFrameName(name);
    picture->setPosition(content->getContentSize().getMiddle());
    content->addChild(picture, z);
    return picture;
}

void ElementSprite::setPicture(const std::string& frame) {
    if (Sprite* picture = getPictureSprite()) changeFrame(picture, frame);
    else if (!m_pictureNode) m_pictureNode = addSprite(m_contentNode, frame, 0);
}

void ElementSprite::refreshSprite() {
    refreshShadow();
    setPicture(m_elementData->getFrameName());
    refreshLock();
    refreshWrapper();
    m_pictureNode->setVisible(m_elementData->getWrapperLevel() < 1);
}

void ElementSprite::refreshShadow() {
    const std::string name = m_elementData->getShadowFrameName();
    if (m_shadowSprite) return changeFrame(m_shadowSprite, name);
    if (name.empty()) return;
    m_shadowSprite = addSprite(m_contentNode, name, kShadowZ);
    m_shadowSprite->setVisible(false);
}

void ElementSprite::refreshLock() {
    const int level = m_elementData->getLockLevel();
    if (m_lockAnimation) m_lockAnimation->setVisible(level >= 1);
    else if (level >= 1) m_lockAnimation = addFigure(kAnimationLock, kLockZ);
    if (m_lockAnimation && level >= 1) m_lockAnimation->play("Wait" + std::to_string(3 - level), true);
}

void ElementSprite::refreshWrapper() {
    const int level = m_elementData->getWrapperLevel();
    const std::string clip = "Wait" + std::to_string(level);
    if (m_wrapperAnimation && level < 1) return m_wrapperAnimation->setVisible(false);
    if (level < 1) return;
    if (!m_wrapperAnimation) m_wrapperAnimation = addFigure(kAnimationWrapper, kWrapperZ);
    if (!m_wrapperAnimation) return;
    blendInto(m_wrapperAnimation, clip);
    m_wrapperAnimation->play(clip, true);
}

// Steps between distant cells

void ElementSprite::forgetMirror() {
    if (m_mirrorSprite) m_mirrorSprite->removeFromParent();
    m_mirrorSprite = nullptr;
}

// The piece moves one cell beyond the end of its belt and shrinks to nothing. Meanwhile its mirror sprite grows and
// moves to `destination` from the cell before.
void ElementSprite::transferTo(const Vec2& destination, Direction enterDirection, Direction exitDirection) {
    endTransfer();
    m_transferDestination = destination;
    m_isTransferring = true;

    constexpr float kHalf = kTransferTime / 2, kVanished = 0.001f;
    const float tile = ConstantRes::getTileSize();
    forgetMirror();
    m_mirrorSprite = createAMirrorSprite();
    m_mirrorSprite->setPosition(destination - DirectionToVec2::getVec2WithDirection(enterDirection) * tile);
    if (getParent()) getParent()->addChild(m_mirrorSprite, getZOrder());
    m_mirrorSprite->setScale(kVanished);
    m_mirrorSprite->setVisible(false);
    m_mirrorSprite->run(MoveTo::create(kTransferTime, destination));
    m_mirrorSprite->run(Sequence::create({Delay::create(kHalf), Show::create(), ScaleTo::create(kHalf, 1)}));

    const Vec2 exit = getPosition() + DirectionToVec2::getVec2WithDirection(exitDirection) * tile;
    run(ScaleTo::create(kHalf, kVanished));
    run(Sequence::create({MoveTo::create(kTransferTime, exit), Call::create([this] { endTransfer(); })}));
}

void ElementSprite::endTransfer() {
    if (!m_isTransferring) return;
    m_isTransferring = false;
    setPosition(m_transferDestination);
    setScale(1);
    forgetMirror();
}
