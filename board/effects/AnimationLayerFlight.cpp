#include <algorithm>
#include <cmath>
#include <numbers>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationLayer.h"
#include "board/rules/BoardTimes.h"
#include "board/sprites/RocketSprite.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/MissileMission.h"
#include "level/model/data/TileData.h"
#include "level/model/elements/ElementData.h"
#include "ui/widgets/ArcByAction.h"
#include "ui/widgets/FollowNode.h"
#include "ui/widgets/MotionStreakEx.h"

using namespace engine;
using namespace lumaro2d;

static constexpr float kPi = std::numbers::pi_v<float>;
enum { kTrackTag = 1, kSpinTag = 2 };

// Beams

void AnimationLayer::playClearRowColAnimation(bool row, const Vec2& point, int before, int after, float delay) {
    if (delay <= 0) return playClearRowColAnimation(row, point, before, after);
    run(Sequence::create({Delay::create(std::max(0.0f, delay - 1 / 120.0f)),
                          Call::create([=, this] { playClearRowColAnimation(row, point, before, after); })}));
}

void AnimationLayer::playClearRowColAnimation(bool row, const Vec2& point, int before, int after) {
    const auto add = [&](const char* clip) {
        SkeletonAnimation* part = addFigure(kAnimationLine, toLocal(point), 2);
        if (!part) return part;
        part->setRotation(row ? 0 : 90);
        part->play(clip, false);
        return part;
    };
    const auto removeAfter = [](SkeletonAnimation* half, int cells) {
        if (!half) return;
        const float seconds = cells < 1 ? 0.9f / kGameSpeedScale : kRowColInitDelay + kRowColDelay * static_cast<float>(cells);
        half->run(Sequence::create({Delay::create(seconds), RemoveSelf::create()}));
    };
    removeAfter(add("ExplodeLeft"), before);
    removeAfter(add("ExplodeRight"), after);
    if (SkeletonAnimation* centre = add("RowExplode")) {
        centre->setCompleteListener([centre](const std::string&) { centre->removeFromParent(); });
    }
}

// Tracks

static Vec2 rotate(const Vec2& point, const Vec2& pivot, float angle) {
    const Vec2 arm = point - pivot;
    const float c = std::cos(angle), s = std::sin(angle);
    return pivot + Vec2(arm.x * c - arm.y * s, arm.x * s + arm.y * c);
}

static Vec2 nudge(Vec2 target, const Vec2& start) {
    if (glm::distance(target, start) > 0.01f) return target;
    return target + Vec2(LMRandom::randomBool() ? 0.1f : -0.1f, LMRandom::randomBool() ? 0.1f : -0.1f);
}

// The factor for all parts of a flight that makes it last 0.8 to 1.5 seconds, however far the target is.
static float fitTime(float total) { return std::clamp(total, 0.8f, 1.5f) / total; }

TimedAction* AnimationLayer::getMissileFlyTrack(const Vec2& start, Vec2 target) {
    target = nudge(target, start);
    const float tile = ConstantRes::getTileSize(), distance = glm::distance(target, start);
    const float least = distance <= 1.5f * tile ? 10 : distance <= 2.5f * tile ? 40 : 70;
    const float turn = LMRandom::randomFloatBetween(least, 80) * kPi / 180, side = target.x < start.x ? -1 : 1;

    // The missile first turns away from the target. It flies half of one circle, half of another, and then straight.
    const Vec2 ray = rotate(target, start, side * turn) - start;
    const Vec2 foot = start + ray * std::cos(turn);
    const float nearest = 1.75f * tile, reach = glm::distance(foot, start);
    const Vec2 centre = reach > nearest ? foot : start + glm::normalize(ray) * nearest;
    const Vec2 opposite = centre * 2.0f - start, centre2 = (opposite + foot) / 2.0f;

    const float speed = px(1800) * kGameSpeedScale;
    const float first = kPi * glm::distance(centre, start) / speed;
    const float second = kPi * glm::distance(foot, opposite) / 2 / speed;
    const float last = glm::distance(target, foot) / speed;
    const float fit = fitTime(first + second + last), angle = target.x < start.x ? kPi : -kPi;
    return Sequence::create({ArcByAction::create(first * fit, centre, angle), ArcByAction::create(second * fit, centre2, angle),
                             MoveTo::create(last * fit, target)});
}

TimedAction* AnimationLayer::getFireworkFlyTrack(const Vec2& start, Vec2 target) {
    target = nudge(target, start);
    const float tile = ConstantRes::getTileSize(), distance = glm::distance(target, start);
    const bool left = target.x < start.x;
    const float side = left ? 1 : -1;
    const float radius = std::max(LMRandom::randomFloatBetween(distance / 5, distance / 4), 1.5f * tile);
    const float tilt = LMRandom::randomFloatBetween(-15, 15) * kPi / 180;
    const Vec2 centre = rotate(start + Vec2(side * radius, 0), start, tilt), opposite = centre * 2.0f - start;

    // A second circle whose tangent leads to the target.
    const float toCentre = glm::distance(target, centre);
    Vec2 centre2 = (target + opposite) / 2.0f;
    float radius2 = (radius + toCentre) / 2;
    if (radius < toCentre) {
        const float more = LMRandom::randomFloatBetween(radius / 2, radius);
        radius2 = glm::distance(target, opposite) / 2;
        if (radius + more < radius2) {
            centre2 = centre + (start - centre) * (more / radius);
            radius2 = radius + more;
        }
    }
    const float lean = std::asin(std::min(radius2 / std::max(glm::distance(target, centre2), 0.001f), 1.0f));
    const Vec2 leave = target + (rotate(centre2, target, -side * lean) - target) * std::cos(lean);
    const Vec2 from = opposite - centre2, to = leave - centre2;
    float sweep = std::acos(std::clamp(glm::dot(from, to) / std::max(glm::length(from) * glm::length(to), 0.001f), -1.0f, 1.0f));
    const Vec2 reached = rotate(opposite, centre2, -side * sweep);
    if (std::abs(reached.x - leave.x) >= px(20) && std::abs(reached.y - leave.y) >= px(20)) sweep = 2 * kPi - sweep;

    const float speed = px(1800);
    const float first = kPi * radius / speed, second = radius2 * sweep / speed, last = glm::distance(target, leave) / speed;
    const float fit = fitTime(first + second + last);
    return Sequence::create({ArcByAction::create(first * fit, centre, side * kPi),
                             ArcByAction::create(second * fit, centre2, side * sweep), MoveTo::create(last * fit, target)});
}

// Rockets

Vec2 AnimationLayer::getCellPosition(int row, int col) const {
    const CandyLayer* board = getPlayingCandyLayer();
    return board ? toLocal(board->toWorld(board->getTilePos(row, col))) : Vec2();
}

Vec2 AnimationLayer::getTargetPosition(RocketSprite* rocket) const {
    const MissileMission* mission = rocket->getMissileMission();
    if (const ElementData* element = mission ? mission->getTargetElementData() : nullptr) {
        return getCellPosition(element->getRow(), element->getCol());
    }
    const TileData* tile = mission ? mission->getTargetTileData() : nullptr;
    return tile ? getCellPosition(tile->getRow(), tile->getCol()) : rocket->getPosition();
}

static TimedAction* explode(RocketSprite* rocket) {
    return Call::create([rocket] { rocket->explode(); });
}

static void endRotateAfter(RocketSprite* rocket, float seconds) {
    rocket->run(Sequence::create({Delay::create(seconds), Call::create([rocket] { rocket->endRotate(); })}))
        ->setTag(kSpinTag);
}

Node* AnimationLayer::addTail(RocketSprite* rocket, const Vec2& anchor, float fade, float width, const char* file,
                              float seconds) {
    Node* point = Node::create();
    point->setPosition(anchor);
    rocket->addChild(point);
    auto* tail = MotionStreakEx::create(fade, 1, width, kWhite, file);
    if (!tail) return nullptr;
    tail->setBlend(Blend::Additive);
    tail->setCascadesOpacity(true);
    tail->setPosition(rocket->getPosition());
    addChild(tail, 1);
    tail->run(FollowNode::create(point, getContentSize().getMiddle()));
    tail->run(Sequence::create({Delay::create(seconds), RemoveSelf::create()}));
    return tail;
}

void AnimationLayer::flyMissile(RocketSprite* rocket, const Vec2& from) {
    TimedAction* track = getMissileFlyTrack(from, getTargetPosition(rocket));
    const float seconds = track->getDuration();
    rocket->run(Sequence::create({track, explode(rocket), RemoveSelf::create()}))->setTag(kTrackTag);
    endRotateAfter(rocket, seconds - 0.05f / kGameSpeedScale);
    rocket->setTailNode1(addTail(rocket, px(32, 86), 0.36f, px(30), "GameLayer/missile_tail.webp", seconds));
    rocket->setTailNode2(addTail(rocket, px(145, 86), 0.36f, px(30), "GameLayer/missile_tail.webp", seconds));
}

void AnimationLayer::playMissileAni(RocketSprite* rocket) {
    if (!rocket) return;
    const Vec2 from = getCellPosition(rocket->getFromRow(), rocket->getFromCol());
    rocket->setPosition(from);
    addChild(rocket, 2);
    flyMissile(rocket, from);
    rocket->beginRotate();
}

void AnimationLayer::replayMissileAni(RocketSprite* rocket) {
    if (!rocket) return;
    rocket->stopAction(kTrackTag);
    rocket->stopAction(kSpinTag);
    for (const RefPtr<Node>& tail : {RefPtr<Node>(rocket->getTailNode1()), RefPtr<Node>(rocket->getTailNode2())}) {
        if (tail) tail->removeFromParent();
    }
    flyMissile(rocket, rocket->getPosition());
}

void AnimationLayer::playFireworkAni(RocketSprite* rocket) {
    if (!rocket) return;
    constexpr float kStart = 0.2f;
    const Vec2 from = getCellPosition(rocket->getFromRow(), rocket->getFromCol());
    rocket->setPosition(from);
    addChild(rocket, 2);
    TimedAction* track = getFireworkFlyTrack(from, getTargetPosition(rocket));
    const float seconds = track->getDuration();
    rocket->setVisible(false);
    rocket->setScaleX(0.5f);
    rocket->setScaleY(0.3f);
    auto* stretch = Sequence::create({ScaleTo::create(0.1f, 1, 1.2f), Delay::create(seconds - 0.2f), ScaleTo::create(0.1f, 1, 0.5f)});
    rocket->run(Sequence::create({Delay::create(0.1f), Show::create(), ScaleTo::create(0.1f, 0.8f, 0.4f),
                                  Together::create({track, stretch}), explode(rocket), RemoveSelf::create()}))
        ->setTag(kTrackTag);
    endRotateAfter(rocket, seconds + kStart - 0.001f);
    rocket->beginRotate();
    rocket->setTailNode1(addTail(rocket, px(85, 86), 0.3f, px(90), "GameLayer/firework_tail.webp", seconds + kStart));
}
