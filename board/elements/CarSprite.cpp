#include "board/elements/CarSprite.h"

#include <algorithm>

#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "level/model/elements/Car.h"

using namespace engine;

static constexpr float kSmallGarageScale = 0.45f;           // the animation has the size of a big garage
static constexpr const char* kDirectionNames[] = {"", "Up", "Down", "Left", "Right"};

CarSprite* CarSprite::create(CarData* data) { return createElement<CarSprite>(data); }

CarSprite* CarSprite::createAMirrorSprite() { return create(getCarData()); }

CarData* CarSprite::getCarData() const { return dynamic_cast<CarData*>(getElementData()); }

bool CarSprite::getIsBlocked() const { return getCarData()->getIsBlocked(); }
void CarSprite::setIsBlocked(bool value) { getCarData()->setIsBlocked(value); }

std::string CarSprite::withDirection(const char* clip) const {
    return std::string(clip) + kDirectionNames[getCarData()->getCurrentDirection()];
}

void CarSprite::refreshSprite() {
    if (getAniStatus() == CarAniStatus::Turning) return;
    setAniStatus(CarAniStatus::Idle);
    if (garageLight) garageLight->setVisible(false);
    const CarData* data = getCarData();
    SkeletonAnimation* figure = showFigure(kAnimationCar, data->getIsEnd() || data->getIsBig() ? "Wait" : withDirection("Wait"));
    if (figure && data->getIsEnd() && !data->getIsBig()) figure->setScale(kSmallGarageScale);
}

// Hits

void CarSprite::clear() {
    if (!canClearNow()) return;
    CarData* data = getCarData();
    const ClearCause cause = data->getClearCause();
    const ClearableElementData* by = data->getClearByElementData();
    if (by && (cause == kClearNextToMatch || cause == kClearNextToSameColor)) {
        const int group = by->getClearByGroupID();          // a match counts once, however many of its pieces are near
        if (std::find(countedGroups.begin(), countedGroups.end(), group) != countedGroups.end()) return;
        countedGroups.push_back(group);
    }
    data->setClearCount(data->getClearCount() + 1);
    setIsWaitngForCause(true);
    setUpdateEnabled(true);
    waitTime = std::max(waitTime, data->getClearDelay());
    runHit(data->getClearDelay(), {Call::create([this] { playActivateAni(); })});
    notifyBeginClear();
}

void CarSprite::update(float dt) {
    waitTime -= dt;
    if (waitTime >= 0) return;
    waitTime = 0;
    setIsWaitngForCause(false);
    setUpdateEnabled(false);
}

void CarSprite::playActivateAni() {
    if (getAniStatus() == CarAniStatus::Hit || getAniStatus() == CarAniStatus::Turning) return;
    setAniStatus(CarAniStatus::Hit);
    playThen(getPictureSkeleton(), withDirection("Hit"), [this] {
        if (getIsBlocked()) playWaitAni();
        else refreshSprite();
    });
}

void CarSprite::playWaitAni() {
    if (getAniStatus() == CarAniStatus::Charged || getAniStatus() == CarAniStatus::Turning) return;
    setAniStatus(CarAniStatus::Charged);
    showFigure(kAnimationCar, withDirection("Charged"));
}

void CarSprite::playTurnAni(Direction from, Direction to, const Vec2& position) {
    if (getAniStatus() == CarAniStatus::Turning) return;
    setAniStatus(CarAniStatus::Turning);
    const std::string clip = std::string(kDirectionNames[from]) + "To" + kDirectionNames[to];
    playThen(getPictureSkeleton(), clip, [this, position] {
        setAniStatus(CarAniStatus::Idle);
        refreshSprite();
        setPosition(position);
        setIsRolling(false);
    });
}

// Garages

void CarSprite::collectCar(const Vec2& worldPosition, CarSprite* car) {
    if (!car) return;
    const Vec2 target = m_contentNode->toLocal(worldPosition);
    const Vec2 start = m_contentNode->toLocal(car->getWorldCenter());
    const RefPtr<CarSprite> kept(car);
    car->detachFromParent();
    car->setPosition(start);
    m_contentNode->addChild(car, 3);
    car->run(Together::create({ScaleTo::create(kCarRollTimePerTile, 0.8f), MoveTo::create(kCarRollTimePerTile, target),
                               FadeTo::create(kCarRollTimePerTile, 0)}));
    run(Sequence::create({Delay::create(kCarRollTimePerTile - 0.1f), Call::create([this] { playGarageLightAni(); })}));
}

void CarSprite::playGarageLightAni() {
    SkeletonAnimation* garage = getPictureSkeleton();
    if (!garage || getAniStatus() == CarAniStatus::Opening) return;
    setAniStatus(CarAniStatus::Opening);
    if (!garageLight) {
        garageLight = addFigure(kAnimationCar, 0);
        garageLight->setScale(getCarData()->getIsBig() ? 1 : kSmallGarageScale);
    }
    garageLight->setVisible(true);
    garage->play("OpenDown", false);
    garageLight->play("OpenUp", false);
    run(Sequence::create({Delay::create(0.7f), callRefresh()}));
}

void CarSprite::garageDisappear() {
    refreshSprite();
    getElementData()->setElementStatus(kElementStatusClearing);
    run(Sequence::create({Delay::create(0.4f), callDidClear()}));
}
