#include <algorithm>

#include "board/candylayer/CandyLayer.h"
#include "board/effects/AnimationLayer.h"
#include "board/elements/ChampagneBoxSprite.h"
#include "board/elements/ChampagneSprite.h"
#include "board/elements/CrystalSprite.h"
#include "board/elements/LipstickBoxSprite.h"
#include "board/elements/PicnicSprite.h"
#include "board/rules/BoardTimes.h"
#include "board/sprites/CandySprite.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Director.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "framework/resolution/Px.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/TargetItemData.h"
#include "level/model/elements/Candy.h"
#include "level/model/elements/LipstickBox.h"
#include "level/model/elements/Perfume.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GoalLayer.h"
#include "level/scene/TargetSprite.h"
#include "ui/widgets/BezierUtil.h"
#include "ui/widgets/FollowNode.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
constexpr float kLift = 0.17f / kGameSpeedScale, kDrop = 0.16f / kGameSpeedScale, kPause = 0.4f / kGameSpeedScale;

// A curve that sags a little before it rises; `sag` is in tiles.
TimedAction* createArc(float seconds, const Vec2& from, const Vec2& to, float sag) {
    const float tile = ConstantRes::getTileSize();
    return BezierTo::create(seconds, from + Vec2(tile, -sag * tile), to + Vec2(tile, -tile), to);
}

// The picture hops up, hangs there and drops a little before it flies off.
Vector<TimedAction*> createHop(float delay, float height) {
    Vector<TimedAction*> steps;
    for (TimedAction* step : std::initializer_list<TimedAction*>{
             Delay::create(delay), Show::create(), MoveBy::create(kLift, px(0, height)), MoveBy::create(kDrop, px(0, -50)),
             Delay::create(kPause), MoveBy::create(kLift, px(0, -80))}) {
        steps.add(step);
    }
    return steps;
}

TimedAction* createWiggle(float delay) {
    return Sequence::create({Delay::create(delay), RotateBy::create(kLift, 7), RotateBy::create(kDrop, -14),
                             RotateBy::create(kLift, 14), RotateBy::create(kDrop, -7)});
}

TimedAction* createSwell(float delay, float first, float second, float pause, float third, float end, float seconds) {
    return Sequence::create({Delay::create(delay), ScaleTo::create(kLift, first), ScaleTo::create(kDrop, second),
                             Delay::create(pause), ScaleTo::create(seconds * 0.33f, third),
                             ScaleTo::create(seconds * 0.67f, end)});
}

TimedAction* collect(TargetSprite* goal) {
    return Call::create([kept = RefPtr<TargetSprite>(goal)] { kept->collect(); });
}
}  // namespace

void AnimationLayer::beginFlight(Sprite* sprite) { getScene()->addFlyingTargetSprite(sprite); }

TimedAction* AnimationLayer::callEndFlight(Sprite* sprite) {
    return Call::create([this, sprite] {
        if (GameLayer* scene = getScene()) scene->removeFlyingTargetSprite(sprite);
    });
}

TargetSprite* AnimationLayer::findGoal(TargetItemData* item) const {
    const GameLayer* scene = getScene();
    const GoalLayer* panel = scene ? scene->getGoalLayer() : nullptr;
    return panel && item ? panel->getTargetSprite(item->getTargetCollectType()) : nullptr;
}

void AnimationLayer::playCollectAni(const std::string& frame, const Vec2& point, TargetItemData* item, float delay) {
    TargetSprite* goal = findGoal(item);
    if (!goal) return;
    const Vec2 from = toLocal(point), to = toLocal(NodeUtil::getWorldMiddle(goal));
    const float seconds = std::clamp(glm::distance(from, to) / 100 * 0.16f / kGameSpeedScale, 0.55f, 0.75f);
    Sprite* sprite = SpriteUtil::createWithSpriteFrameName(frame);
    sprite->setPosition(from);
    sprite->setVisible(false);
    addChild(sprite, 5);
    beginFlight(sprite);

    const TargetCollectType type = item->getTargetCollectType();
    if (type == kTargetRing) {
        const Vec2 raised = from + px(0, 123);
        sprite->setScale(1.3f);
        sprite->setPosition(raised);
        sprite->run(Sequence::create({Delay::create(delay), Show::create(), createArc(seconds, raised, to, 0.25f),
                                      collect(goal), callEndFlight(sprite), RemoveSelf::create()}));
        return;
    }
    const bool disc = type == kTargetPhonograph;
    sprite->run(createWiggle(delay));
    sprite->run(createSwell(delay, disc ? 1.5f : 1.8f, disc ? 1.2f : 1.5f, 0.5f, disc ? 2 : 3, 1, seconds));
    Vector<TimedAction*> steps = createHop(delay, disc ? 250 : 150);
    for (TimedAction* step : std::initializer_list<TimedAction*>{createArc(seconds, from, to, 0.25f), collect(goal),
                                                                 callEndFlight(sprite), RemoveSelf::create()}) {
        steps.add(step);
    }
    sprite->run(Sequence::create(steps));
}

// The picture swells on its way and shrinks away while it waits at the goal.
void AnimationLayer::collectAtEnd(Sprite* sprite, const Vec2& point, TargetSprite* goal, float delay, float size, int z) {
    constexpr float kWait = 0.3f / kGameSpeedScale;
    const Vec2 from = toLocal(point), to = toLocal(NodeUtil::getWorldMiddle(goal));
    const float seconds = glm::distance(from, to) / 100 * 0.15f / kGameSpeedScale;
    sprite->setPosition(from);
    sprite->setVisible(false);
    sprite->setScale(size * 1.25f);
    addChild(sprite, z);
    beginFlight(sprite);
    sprite->run(Sequence::create({Delay::create(delay), Show::create(),
                                  Ease::create(createArc(seconds, from, to, 1), Easing::sineOut), collect(goal),
                                  Delay::create(kWait), callEndFlight(sprite), RemoveSelf::create()}));
    sprite->run(Sequence::create({Delay::create(delay), ScaleTo::create(seconds / 2, size * 1.6f), Delay::create(seconds / 2),
                                  ScaleTo::create(0.1f / kGameSpeedScale, size * 2),
                                  ScaleTo::create(0.2f / kGameSpeedScale, size * 0.001f)}));
}

void AnimationLayer::playCollectPerfumeAni(PerfumeData* perfume, const Vec2& point, TargetItemData* item, float delay) {
    TargetSprite* goal = findGoal(item);
    if (!perfume || !goal) return;
    Sprite* sprite = SpriteUtil::createWithSpriteFrameName(perfume->getFrameName());
    collectAtEnd(sprite, point, goal, delay, static_cast<float>(perfume->getMultiples()) * 0.5f, 6);
}

void AnimationLayer::playCollectBirdAni(const Vec2& point, TargetItemData* item, float delay) {
    constexpr float kTakeOff = 0.86f;
    if (!item) return;
    if (SkeletonAnimation* bird = addFigure(kAnimationNestle, toLocal(point), 5)) {
        bird->setCompleteListener([bird](const std::string&) { bird->removeFromParent(); });
        if (bird->play("BirdCollect", false) < 0) bird->removeFromParent();
        delay += kTakeOff;
    }
    if (TargetSprite* goal = findGoal(item)) {
        collectAtEnd(SpriteUtil::createWithSpriteFrameName("Target/target_29.png"), point, goal, delay, 1.6f, 5);
    }
}

// Flights into boxes and baskets

float AnimationLayer::flyIntoPiece(Sprite* sprite, const Vec2& from, const Vec2& to, float delay, float endScale) {
    const float seconds = std::min(0.6f, glm::distance(from, to) / 100 * 0.25f) / kGameSpeedScale;
    sprite->setPosition(from);
    sprite->setVisible(false);
    sprite->setScale(0.001f);
    addChild(sprite, 5);
    beginFlight(sprite);
    sprite->run(createWiggle(delay));
    sprite->run(createSwell(delay, 1.2f, 1, 0.5f / kGameSpeedScale, 1.5f, endScale, seconds));
    Vector<TimedAction*> steps = createHop(delay, 150);
    for (TimedAction* step : std::initializer_list<TimedAction*>{createArc(seconds, from, to, 0.25f),
                                                                 callEndFlight(sprite), RemoveSelf::create()}) {
        steps.add(step);
    }
    sprite->run(Sequence::create(steps));
    return 2 * kLift + kDrop + kPause + seconds;
}

float AnimationLayer::playChampagneCollectAni(ChampagneSprite* bottle, ChampagneBoxSprite* box, float delay) {
    if (!getScene() || !bottle || !box) return 0;
    Sprite* sprite = SpriteUtil::createWithSpriteFrameName(bottle->getElementData()->getFrameName());
    return flyIntoPiece(sprite, toLocal(bottle->getWorldCenter()), toLocal(box->getWorldCenter()), delay, 1);
}

float AnimationLayer::playPicnicCollectAni(ElementSprite* piece, PicnicSprite* cloth, float delay) {
    const Node* basket = cloth ? cloth->getTargetSprite() : nullptr;
    if (!getScene() || !piece || !basket) return 0;
    Vec2 from = piece->getWorldCenter();
    if (auto* box = dynamic_cast<LipstickBoxSprite*>(piece)) {
        from = box->getLipstickPosInWorld(dynamic_cast<LipstickBoxData*>(box->getElementData())->getLipstickCount());
    }
    Sprite* sprite = SpriteUtil::createWithSpriteFrameName(piece->getElementData()->getCollectFrameName());
    return flyIntoPiece(sprite, toLocal(from), toLocal(NodeUtil::getWorldMiddle(basket)), delay, 0.8f);
}

// Flights out of crystals and pinatas

void AnimationLayer::playElementFromCrystalAni(CrystalSprite* crystal, CandySprite* candy) {
    if (!crystal || !candy) return;
    const std::string frame = CandyData::getFrameName(crystal->getElementData()->getElementColor());
    Sprite* sprite = SpriteUtil::createWithSpriteFrameName(frame);
    sprite->setPosition(toLocal(crystal->getWorldCenter()));
    sprite->setVisible(false);
    sprite->setScale(0.5f);
    addChild(sprite, 2);
    const float height = Director::getWindowSize().height * 0.25f;
    auto* swell = Sequence::create({ScaleTo::create(0.258f, 1.3f), ScaleTo::create(0.204f, 0.9f), ScaleTo::create(0.138f, 1)});
    auto* jump = JumpTo::create(0.6f, toLocal(candy->getWorldCenter()), height, 1);
    sprite->run(Sequence::create({Delay::create(0.23f), Show::create(), Together::create({swell, jump}),
                                  Call::create([this, kept = RefPtr<CandySprite>(candy)] {
                                      if (CandyLayer* board = getPlayingCandyLayer()) board->elementFromCrystalReached(kept);
                                  }),
                                  RemoveSelf::create()}));
}

void AnimationLayer::playElementFromPinataAni(const Vec2& from, ElementSprite* candy, ElementSprite* replaced) {
    if (!candy) return;
    Sprite* sprite = SpriteUtil::createWithSpriteFrameName("GameElement/Pinata/pinata_candy.png");
    sprite->setPosition(toLocal(from));
    sprite->setVisible(false);
    addChild(sprite, 2);
    const Vec2 to = toLocal(candy->getWorldCenter());
    const float height = Director::getWindowSize().height * 0.25f;
    const auto settle = [&](float seconds, float rise) {
        return Ease::create(MoveTo::create(seconds, to + px(0, rise)), Easing::sineInOut);
    };
    sprite->run(Sequence::create(
        {Delay::create(0.2f), Show::create(),
         Together::create({ScaleTo::create(0.65f, 1.1f), JumpTo::create(0.65f, to + px(0, -11.5f), height, 1)}),
         Together::create({ScaleTo::create(0.16f, 1), Sequence::create({settle(0.1f, 15.5f), settle(0.06f, -2)})}),
         settle(0.06f, 0), Call::create([this, kept = RefPtr<ElementSprite>(candy)] {
             if (CandyLayer* board = getPlayingCandyLayer()) board->elementFromPinataReached(kept);
         }),
         RemoveSelf::create()}));

    if (!replaced) return;
    const bool goes = replaced->getElementData()->getElementStatus() == kElementStatusIdle;
    replaced->run(Sequence::create({Delay::create(0.85f), FadeTo::create(0.1f, 0),
                                    goes ? static_cast<TimedAction*>(RemoveSelf::create()) : Delay::create(0)}));
}

// The last bonus's jewels

void AnimationLayer::playCollectJewelAni(const Vec2& point, float delay) {
    const GameLayer* scene = getScene();
    GoalLayer* panel = scene ? scene->getGoalLayer() : nullptr;
    if (!panel) return;
    const Vec2 from = toLocal(point), to = toLocal(panel->getJewelPosInWorld());
    const Size window = Director::getWindowSize();
    const Vec2 corner = toLocal({window.width, window.height});
    const float top = std::min(std::max(from.y, to.y) + std::abs(to.y - from.y), corner.y - px(30));
    const Vec2 first(0.67f * from.x + 0.33f * to.x, top), second(0.33f * from.x + 0.67f * to.x, top);
    const float speed = px(1600 * kGameSpeedScale);
    const float seconds = BezierUtil::getBezierLength(from, first, second, to) / speed * (1 - (from.x - corner.x / 2) / speed);

    Sprite* jewel = SpriteUtil::createWithSpriteFrameName("WinAlert/jewel.png");
    jewel->setPosition(from);
    jewel->setScale(0.6f);
    jewel->setOpacity(0);
    jewel->setVisible(false);
    addChild(jewel, 0);
    jewel->run(Sequence::create({Delay::create(delay), Show::create(),
                                 Ease::create(BezierTo::create(seconds, first, second, to), Easing::sineIn),
                                 RemoveSelf::create()}));
    jewel->run(Sequence::create({Delay::create(delay), FadeTo::create(0.3f / kGameSpeedScale, 255)}));
    jewel->run(Sequence::create({Delay::create(delay), ScaleTo::create(seconds, 0.8f)}));
    panel->run(Sequence::create({Delay::create(seconds + delay), Call::create([panel] { panel->addJewel(); })}));

    auto* tail = MotionStreakEx::create(0.36f, 1, px(80), kWhite, "GameLayer/jewel_tail.webp");
    if (!tail) return;
    tail->setBlend(Blend::Additive);
    tail->setPosition(from);
    tail->setVisible(false);
    addChild(tail, 1);
    tail->run(FollowNode::create(jewel, getContentSize().getMiddle()));
    tail->run(Sequence::create({Delay::create(delay), Show::create(), Delay::create(seconds), RemoveSelf::create()}));
}
