#include <algorithm>
#include <cmath>
#include <numbers>

#include "board/effects/AnimationLayer.h"
#include "board/rules/BoardTimes.h"
#include "engine/actions/Actions.h"
#include "engine/skeleton/SkeletonAnimation.h"
#include "engine/sprites/Sprite.h"
#include "engine/text/Label.h"
#include "framework/resolution/Px.h"
#include "framework/values/LMRandom.h"
#include "level/model/config/ConstantRes.h"
#include "level/model/data/GameData.h"
#include "level/model/elements/DirectionToVec2.h"
#include "level/scene/GameLayer.h"
#include "level/scene/GoalLayer.h"
#include "ui/toolkit/LMLabelSpriteFrame.h"
#include "services/sound/SoundManager.h"
#include "ui/widgets/BezierUtil.h"
#include "ui/widgets/MotionStreakEx.h"
#include "ui/widgets/NodeUtil.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;
using namespace lumaro2d;

// The last bonus calls this for each move that was left. Every arrow flies on a random curve.
float AnimationLayer::playLeftStepArrowAnimation(const Vec2& point, float delay) {
    const GameLayer* scene = getScene();
    GoalLayer* panel = scene ? scene->getGoalLayer() : nullptr;
    if (!panel) return 0;
    Node* moves = panel->getMovesLabel();
    const Vec2 to = toLocal(point), from = moves ? toLocal(NodeUtil::getWorldMiddle(moves)) : to;
    const Vec2 offset = to - from, aside = Vec2(-offset.y, offset.x) / 3.0f * (LMRandom::randomBool() ? 1.0f : -1.0f);
    const auto bend = [&](float centre, float spread, float asideCentre, float asideSpread, float side) {
        const float along = LMRandom::randomFloatRange(centre, spread), off = LMRandom::randomFloatRange(asideCentre, asideSpread);
        return glm::clamp(from + offset * along + aside * off * side, glm::min(from, to), glm::max(from, to));
    };
    const Vec2 first = bend(0.25f, 0.4f, 0.3f, 0.6f, 1), second = bend(0.6f, 0.75f, 0.5f, 1, -1);
    constexpr float kSpeed = 768;                           // points a second
    const float length = BezierUtil::getBezierLength(from, first, second, to);
    const float seconds = std::clamp(length / kSpeed, 0.4f, 0.8f) / kGameSpeedScale;

    run(Sequence::create({Delay::create(delay), Call::create([=, this] {
                              const auto createPath = [=] {
                                  return Ease::create(BezierTo::create(seconds, first, second, to), Easing::sineIn);
                              };
                              SoundManager::playEffect(kSoundLastMoves);
                              Sprite* arrow = SpriteUtil::createWithSpriteFrameName("GameLayerUI/lastbonus_arrow.png");
                              arrow->setBlend(Blend::Additive);
                              arrow->setPosition(from);
                              addChild(arrow, 0);
                              arrow->run(Sequence::create({createPath(), FadeTo::create(0.25f / kGameSpeedScale, 0),
                                                           RemoveSelf::create()}));
                              auto* tail = MotionStreakEx::create(0.36f, 1, px(80), kWhite, "GameLayer/bonus_tail.webp");
                              if (!tail) return;
                              tail->setBlend(Blend::Additive);
                              tail->setPosition(from);
                              addChild(tail, 0);
                              tail->run(Sequence::create({createPath(), RemoveSelf::create()}));
                          })}));

    const int left = std::max(gameData->getMoves(), 0);
    if (moves) {
        moves->run(Sequence::create({Delay::create(delay), Call::create([panel, left, play = gameData] {
                                         if (!play->getIsLastBonusSkipped()) panel->showMoves(left);
                                     })}));
    }
    return seconds + delay;
}

// A line of light, stretched between the two points.
void AnimationLayer::playSameArrowAni(const Vec2& from, const Vec2& to, ElementColor) {
    constexpr float kDrawnTiles = 5.3f;             // length of the picture at scale 1
    const Vec2 start = toLocal(from), offset = toLocal(to) - start;
    SkeletonAnimation* line = addFigure(kAnimationSameColorLine, start, 2);
    if (!line) return;
    const float scale = std::max(glm::length(offset) / (ConstantRes::getTileSize() * kDrawnTiles), 0.01f);
    line->setRotation(-std::atan2(offset.y, offset.x) * 180 / std::numbers::pi_v<float>);
    line->setScaleX(scale);
    line->setTimeScale(1 / scale);
    line->play("Start", false);
    line->run(Sequence::create({Delay::create(kSameEffectArrowDelay * scale),
                                Call::create([line] { line->queue("Dis", false); }),
                                Delay::create(kSameEffectArrowDisDelay * 3), RemoveSelf::create()}));
}

SkeletonAnimation* AnimationLayer::playSameActiveAni(const Vec2& point, float delay) {
    SoundManager::playEffect(kSoundRainbowReady);
    SkeletonAnimation* piece = addFigure(kAnimationSameColor, toLocal(point), 3);
    if (!piece) return nullptr;
    piece->play("Start", false);
    piece->queue("Launch", true);
    piece->run(Sequence::create({Delay::create(delay), Call::create([piece] {
                                     SoundManager::playEffect(kSoundRainbowDisappear);
                                     piece->play("Dis", false);
                                 }),
                                 Delay::create(0.83f / kGameSpeedScale), RemoveSelf::create()}));
    return piece;
}

// A glove on a spring that leaves the board.
void AnimationLayer::playJackBoxHitAnimation(Direction direction, const Vec2& point) {
    constexpr float kStart = 0.26f;
    constexpr float kTurns[] = {0, 0, 180, -90, 90};            // by direction
    const Vec2 heading = DirectionToVec2::getVec2WithDirection(direction), place = toLocal(point);
    SkeletonAnimation* shock = addFigure(kAnimationJackBox, place + heading * px(200), 2);
    SkeletonAnimation* punch = addFigure(kAnimationJackBox, place + heading * px(400), 2);
    if (!punch || !shock) return;

    shock->setVisible(false);
    shock->queue("Break", false, kStart);
    shock->run(Sequence::create({Delay::create(kStart), Show::create(), Delay::create(0.54f), RemoveSelf::create()}));

    const float tile = ConstantRes::getTileSize();
    punch->setRotation(direction >= 0 && direction <= kDirectionRight ? kTurns[direction] : 0);
    punch->setVisible(false);
    punch->play("Hit", true);
    punch->run(Sequence::create({Delay::create(kStart), Show::create(),
                                 Ease::create(MoveBy::create(0.2f, heading * tile), Easing::sineIn),
                                 MoveBy::create(2.4f, heading * tile * 30.0f), RemoveSelf::create()}));
}
