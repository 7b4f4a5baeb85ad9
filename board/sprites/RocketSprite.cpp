#include "board/sprites/RocketSprite.h"

#include <cmath>
#include <numbers>

#include "board/resources/GameAnimationCache.h"
#include "board/rules/MissileController.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/MissileMission.h"
#include "level/model/elements/ElementData.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

RocketSprite* RocketSprite::create(RocketType type, MissileMission* mission) { return createRef<RocketSprite>(type, mission); }

RocketSprite::RocketSprite() = default;

RocketSprite::~RocketSprite() = default;

static constexpr float kLean = 52;                          // degrees by which a missile's picture leans to the left

static Node* createBody(RocketType type) {
    if (type == kRocketMissile) {
        Node* body = SpriteUtil::createWithSpriteFrameName("GameElement/Effect/missile.png");
        body->setRotation(kLean);
        return body;
    }
    SkeletonAnimation* body = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationFirework);
    if (body) body->play("Fly", true);
    return body;
}

bool RocketSprite::init(RocketType newType, MissileMission* newMission) {
    if (!newMission || !Node::init()) return false;
    type = newType;
    const float tile = ConstantRes::getTileSize();
    Node* body = createBody(type);
    const Size size = type == kRocketMissile ? body->getContentSize() : Size{tile, tile};
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    setCascadesOpacity(true);
    if (type == kRocketMissile) setRotation(-kLean);        // until it flies, it leans as the missile piece does
    if (body) {
        body->setPosition(size.getMiddle());
        addChild(body);
    }
    setMissileMission(newMission);
    if (newMission->getNeedRefresh()) schedule("updateTarget", 0, [this](float dt) { updateTarget(dt); });
    return true;
}

void RocketSprite::setMissileMission(MissileMission* value) { mission = value; }

SkeletonAnimation* RocketSprite::getLockedAni() {
    if (!lockedAnimation) {
        lockedAnimation = GameAnimationCache::sharedInstance()->createSpineAnimationWithType(kAnimationMissileLock);
        if (lockedAnimation) lockedAnimation->play("Locked", true);
    }
    return lockedAnimation;
}

void RocketSprite::updateTarget(float) {
    if (!mission || mission->getMissionCompleted() || !mission->getNeedRefresh()) return;
    ElementData* target = mission->getTargetElementData();
    if (!target || target->getCanTargetMissile() >= 0) return;
    target->setTargetedMissile(target->getTargetedMissile() - 1);
    MissileController::sharedInstance()->retargetMissile(this);
}

void RocketSprite::setPosition(const Vec2& position) {
    const Vec2 previous = getPosition();
    Node::setPosition(position);
    setCurrentVelocity(position - previous);
    if (isRotating && velocity != Vec2()) setRotation(std::atan2(velocity.x, velocity.y) / std::numbers::pi_v<float> * 180);
}

void RocketSprite::explode() {
    SoundManager::playEffect(kSoundSingleExplode);
    if (const auto hit = hitCallback) hit(this);
    if (mission) mission->setMissionCompleted(true);
}
