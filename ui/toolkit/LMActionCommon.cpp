#include "ui/toolkit/LMActionCommon.h"

#include "engine/actions/Actions.h"
#include "framework/resolution/Px.h"
#include "framework/resolution/SafeEdgeUtil.h"

using namespace engine;

namespace lumaro2d {

namespace {
TimedAction* scaleTo(float seconds, double factor, float scale, const EaseFunction& ease) {
    return Ease::create(ScaleTo::create(seconds, static_cast<float>(factor * scale)), ease);
}

TimedAction* scaleAndFade(float seconds, double factor, float scale, uint8_t opacity, const EaseFunction& ease) {
    return Together::create({scaleTo(seconds, factor, scale, ease),
                             Ease::create(FadeTo::create(seconds, opacity), ease)});
}

// Moves a button in from an edge of the window, in the direction `inwards`: a little too far, back, and to `position`.
TimedAction* slideIn(const Vec2& position, const Vec2& inwards) {
    return Sequence::create({Ease::create(MoveTo::create(0.2f, position + inwards * px(15)), Easing::sineOut),
                             Ease::create(MoveTo::create(0.2f, position - inwards * px(10)), Easing::sineInOut),
                             Ease::create(MoveTo::create(0.23f, position), Easing::sineInOut)});
}

TimedAction* slideOut(const Vec2& position, const Vec2& outwards, float distance) {
    return Sequence::create({Ease::create(MoveTo::create(0.3f, position + outwards * distance), Easing::sineInOut)});
}

constexpr Vec2 kUp(0, 1), kDown(0, -1), kLeft(-1, 0), kRight(1, 0);
}  // namespace

TimedAction* LMActionCommon::scaleUp(float scale) {
    return Sequence::create({scaleAndFade(0.2f, 1.01, scale, 255, Easing::sineOut),
                             scaleTo(0.1f, 0.99, scale, Easing::sineInOut),
                             scaleTo(0.13f, 1, scale, Easing::sineInOut)});
}

TimedAction* LMActionCommon::scaleDown(float scale) {
    return Sequence::create({scaleTo(0.1f, 1.05, scale, Easing::sineOut),
                             scaleAndFade(0.13f, 0.9, scale, 0, Easing::sineInOut)});
}

TimedAction* LMActionCommon::showTopButton(const Vec2& position) { return slideIn(position, kDown); }

TimedAction* LMActionCommon::hideTopButton(const Vec2& position, float factor) {
    return slideOut(position, kUp, SafeEdgeUtil::getSafeTopEdge() + px(250 * factor));
}

TimedAction* LMActionCommon::showLeftButton(const Vec2& position) { return slideIn(position, kRight); }

TimedAction* LMActionCommon::hideLeftButton(const Vec2& position, float factor) {
    return slideOut(position, kLeft, SafeEdgeUtil::getSafeLeftEdge() + px(350 * factor));
}

TimedAction* LMActionCommon::showRightButton(const Vec2& position) { return slideIn(position, kLeft); }

TimedAction* LMActionCommon::hideRightButton(const Vec2& position, float factor) {
    return slideOut(position, kRight, SafeEdgeUtil::getSafeRightEdge() + px(350 * factor));
}

TimedAction* LMActionCommon::showBotButton(const Vec2& position) { return slideIn(position, kUp); }

TimedAction* LMActionCommon::hideBotButton(const Vec2& position, float factor) {
    return slideOut(position, kDown, SafeEdgeUtil::getSafeBottomEdge() + px(400 * factor));
}

TimedAction* LMActionCommon::showSlotButton(float scale) {
    return Sequence::create({scaleAndFade(0.16f, 1.02, scale, 255, Easing::sineOut),
                             scaleTo(0.1f, 0.99, scale, Easing::sineInOut),
                             scaleTo(0.1f, 1, scale, Easing::sineInOut)});
}

TimedAction* LMActionCommon::hideSlotButton(float scale) {
    return scaleAndFade(0.16f, 0.7, scale, 0, Easing::sineIn);
}

TimedAction* LMActionCommon::popUp(float scale) {
    return Sequence::create({ScaleTo::create(0.2f, 1.1f * scale), ScaleTo::create(0.15f, 0.9f * scale),
                             ScaleTo::create(0.15f, scale)});
}

TimedAction* LMActionCommon::hop(const Vec2& offset, float height) {
    auto* jump = Sequence::create({Ease::create(MoveBy::create(0.167f, {0, height}), Easing::sineOut),
                                   Ease::create(MoveBy::create(0.333f, {0, offset.y - height}), Easing::sineIn)});
    return Together::create({Ease::create(MoveBy::create(0.5f, {offset.x, 0}), Easing::sineOut), jump});
}

Action* LMActionCommon::buttonStandby() {
    auto* breath = Sequence::create({ScaleTo::create(1.35f, 0.95f, 1.05f), ScaleTo::create(1, 1)});
    return Forever::create(Ease::create(breath, Easing::sineOut));
}

}  // namespace lumaro2d
