#include "ui/toolkit/LMAlertBase.h"

#include <utility>

#include "engine/actions/Actions.h"
#include "engine/scene/ColorLayer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Event.h"
#include "engine/ui/Menu.h"
#include "ui/toolkit/LMActionCommon.h"

using namespace engine;

namespace lumaro2d {

namespace {
// Whether the next dialog waits until the one before has gone.
bool waitsForExit(LMAlertBase::Animation out, LMAlertBase::Animation in) {
    return out == LMAlertBase::Animation::Pop && in == LMAlertBase::Animation::Pop;
}

// How far a container moves beyond its end position before it returns to it, in points.
constexpr float kDropOvershoot = 40, kSlideOvershoot = 15;

TimedAction* move(float seconds, const Vec2& end, EaseFunction ease = nullptr) {
    return Ease::create(MoveTo::create(seconds, end), std::move(ease));
}

Vec2 getWindowCentre() { return Director::getWindowSize().getMiddle(); }

// A copy, since the callback may replace itself.
void notify(LMAlertBase::Callback callback, LMAlertBase* alert) {
    if (callback) callback(alert);
}
}  // namespace

LMAlertBase::LMAlertBase() = default;

LMAlertBase::~LMAlertBase() = default;

bool LMAlertBase::init() {
    if (!LMLayerBase::init()) return false;
    enableTouch();
    if (!shadowLayer) {
        shadowLayer = ColorLayer::create({0, 0, 0, 0});
        addChild(shadowLayer);
    }
    createContainer();
    return true;
}

void LMAlertBase::createContainer() {
    if (containerNode) containerNode->removeFromParent();
    containerNode = Node::create();
    containerNode->setAnchor({0.5f, 0.5f});
    containerNode->setCascadesOpacity(true);
    containerNode->setPosition(getWindowCentre() + alertOffset());
    addChild(containerNode);

    bgNode = getBGNode();
    if (bgNode) {
        const Size size = bgNode->getContentSize();
        const Vec2 extent(size.width * bgNode->getScaleX(), size.height * bgNode->getScaleY());
        containerNode->setContentSize({extent.x, extent.y});
        bgNode->setAnchor({0.5f, 0.5f});
        bgNode->setPosition(extent / 2.0f);
        containerNode->addChild(bgNode);
    }
    menu = Menu::create();
    containerNode->addChild(menu, 10);
    containerNode->setScale(alertContainerScale());
}

void LMAlertBase::enableTouch() { setTouchEnabled(true); }

void LMAlertBase::disableTouch() { setTouchEnabled(false); }

bool LMAlertBase::onTouchBegan(Touch*, Event*) { return true; }

// While a dialog appears or disappears, it keeps the back key from everything behind it, also if it disappears for a
// dialog that it has pushed.
void LMAlertBase::onKeyReleased(KeyCode key, Event* event) {
    if (!isShowing && !isDismissing) {
        if (!isPushBack) LMLayerBase::onKeyReleased(key, event);
    } else if (key == KeyCode::Back) {
        event->stop();
    }
}

void LMAlertBase::setMenuEnabled(bool on) {
    if (isShowing || isDismissing) menuEnabledBeforeAnimation = on;
    else menu->setEnabled(on);
}

// Showing

void LMAlertBase::showInNode(Node* node) { showInNode(node, animation); }

void LMAlertBase::showInNode(Node* node, Animation from) {
    if (!canShowIn(node)) return;
    beginShow();
    const float seconds = animateIn(from);
    addToNode(node);
    endShowAfter(seconds);
}

bool LMAlertBase::canShowIn(const Node* node) const { return node && !getParent() && !isShowing && !isDismissing; }

void LMAlertBase::beginShow() {
    isShowing = true;
    menuEnabledBeforeAnimation = menu->isEnabled();
    menu->setEnabled(false);
    notify(willShowCallback, this);
}

float LMAlertBase::animateIn(Animation from) {
    containerNode->stopActions();
    containerNode->setOpacity(255);
    switch (from) {
        case Animation::Pop: return popIn();
        case Animation::Top: return dropIn();
        case Animation::Left: return slideIn(-1);
        case Animation::Right: return slideIn(1);
        default: break;
    }
    fadeShadowIn(0);
    containerNode->setScale(alertContainerScale());
    return 0;
}

float LMAlertBase::popIn() {
    fadeShadowIn(0.5f);
    containerNode->setScale(0);
    containerNode->run(LMActionCommon::scaleUp(alertContainerScale()));
    return 0.5f;
}

float LMAlertBase::dropIn() {
    const Vec2 position = getWindowCentre() + alertOffset();
    fadeShadowIn(0.55f);
    containerNode->setPosition({position.x, getHeightAbove()});
    containerNode->run(Sequence::create({move(0.25f, position, Easing::sineIn),
                                         move(0.15f, position + Vec2(0, kDropOvershoot), Easing::sineInOut),
                                         move(0.15f, position, Easing::sineOut)}));
    return 0.55f;
}

// From the left with -1, from the right with 1: a step back, across the window, a little too far, and to the middle.
float LMAlertBase::slideIn(float side) {
    const Vec2 centre = getWindowCentre(), overshoot(side * kSlideOvershoot, 0);
    const float width = containerNode->getContentSize().width, window = centre.x * 2;
    const Vec2 start(side < 0 ? width / 2 - window : window + width / 2, centre.y + (side < 0 ? alertOffset().y : 0));
    fadeShadowIn(0.5f);
    containerNode->setPosition(start);
    containerNode->run(Sequence::create({move(0.1f, start + overshoot),
                                         move(0.25f, centre - overshoot, Easing::sineInOut), move(0.15f, centre)}));
    return 0.5f;
}

float LMAlertBase::getHeightAbove() const {
    return Director::getWindowSize().height + containerNode->getContentSize().height / 2;
}

void LMAlertBase::fadeShadowIn(float seconds) {
    const auto opacity = static_cast<uint8_t>(alertShadowOpacity() * 255);
    shadowLayer->stopActions();
    shadowLayer->setOpacity(seconds > 0 ? 0 : opacity);
    if (seconds > 0) shadowLayer->run(FadeTo::create(seconds, opacity));
}

void LMAlertBase::addToNode(Node* node) {
    setPosition({0, 0});
    node->addChild(this, alertZorder());
}

void LMAlertBase::endShowAfter(float seconds) {
    if (seconds > 0) callAfter(seconds, [this] { didShow(); });
    else didShow();
}

void LMAlertBase::didShow() {
    isShowing = false;
    menu->setEnabled(menuEnabledBeforeAnimation);
    notify(didShowCallback, this);
}

// Dismissing

void LMAlertBase::dismiss() { dismiss(animation); }

// A dialog that isn't on a screen closes at once, without an animation.
void LMAlertBase::dismiss(Animation to) {
    if (!canDismiss()) return;
    beginDismiss();
    endDismissAfter(getParent() ? animateOut(to) : 0);
}

bool LMAlertBase::canDismiss() const { return !isShowing && !isDismissing; }

void LMAlertBase::beginDismiss() {
    isDismissing = true;
    restingPosition = containerNode->getPosition();
    menuEnabledBeforeAnimation = menu->isEnabled();
    menu->setEnabled(false);
    notify(willDismissCallback, this);
}

float LMAlertBase::animateOut(Animation to) {
    switch (to) {
        case Animation::Pop: return popOut();
        case Animation::Top: return riseOut();
        case Animation::Left: return slideOut(-1);
        case Animation::Right: return slideOut(1);
        default: return 0;
    }
}

float LMAlertBase::popOut() {
    const float scale = alertContainerScale();
    fadeShadowOut(0.3f);
    auto* vanish = Together::create({FadeTo::create(0.1f, 0), ScaleTo::create(0.1f, 0.8f * scale)});
    containerNode->run(Sequence::create({ScaleTo::create(0.2f, 1.1f * scale), vanish}));
    return 0.3f;
}

float LMAlertBase::riseOut() {
    const Vec2 position = getWindowCentre() + alertOffset();
    fadeShadowOut(0.4f);
    containerNode->run(Sequence::create({move(0.15f, position - Vec2(0, kDropOvershoot), Easing::sineOut),
                                         move(0.25f, {position.x, getHeightAbove()}, Easing::sineIn)}));
    return 0.5f;
}

float LMAlertBase::slideOut(float side) {
    const Vec2 start = containerNode->getPosition(), overshoot(side * kSlideOvershoot, 0);
    const Size size = getContentSize();
    const float x = side < 0 ? containerNode->getContentSize().width / 2 - size.width : size.width * 1.5f;
    const Vec2 end(x, alertOffset().y + size.height / 2);
    fadeShadowOut(0.4f);
    containerNode->run(Sequence::create({move(0.1f, start - overshoot), move(0.39f, end + overshoot, Easing::sineInOut),
                                         move(0.01f, end)}));
    return 0.5f;
}

void LMAlertBase::fadeShadowOut(float seconds) {
    shadowLayer->stopActions();
    shadowLayer->run(FadeTo::create(seconds, 0));
}

void LMAlertBase::endDismissAfter(float seconds) {
    if (seconds > 0) callAfter(seconds, [this] { didDismiss(); });
    else didDismiss();
}

void LMAlertBase::didDismiss() {
    liveUntilFrameEnd();                            // the callback may release this dialog
    Node* const node = getParent();
    if (isPushBack) detachFromParent();
    else removeFromParent();
    menu->setEnabled(menuEnabledBeforeAnimation);
    resetContainer();
    notify(didDismissCallback, this);
    isDismissing = false;
    if (const auto next = std::exchange(afterDismiss, nullptr)) next(node);
}

// Puts the container back to where it was before it left, since it may return by another animation.
void LMAlertBase::resetContainer() {
    if (!restingPosition) return;
    containerNode->stopActions();
    containerNode->setPosition(*restingPosition);
    containerNode->setScale(alertContainerScale());
    containerNode->setOpacity(255);
    restingPosition.reset();
}

void LMAlertBase::handCallbacksTo(LMAlertBase* next) {
    if (!next || next == this) return;
    next->willDismissCallback = std::exchange(willDismissCallback, nullptr);
    next->didDismissCallback = std::exchange(didDismissCallback, nullptr);
}

// The stack

void LMAlertBase::pushAlert(LMAlertBase* child) { push(child, Animation::Left, Animation::Right); }

void LMAlertBase::popAlert() { pop(Animation::Right, Animation::Left); }

bool LMAlertBase::push(LMAlertBase* child, Animation out, Animation in) {
    Node* const node = getParent();
    if (!child || !node || !canDismiss()) return false;
    const RefPtr<LMAlertBase> next(child);
    next->setParentAlert(nullptr);                  // set when it shows: until then each would keep the other alive
    const auto showNext = [this, next, in](Node* parent) {
        next->setParentAlert(this);
        next->showInNode(parent, in);
    };
    isPushBack = true;
    if (waitsForExit(out, in)) {
        afterDismiss = showNext;
        dismiss(out);
    } else {
        dismiss(out);
        showNext(node);
    }
    return true;
}

bool LMAlertBase::pop(Animation out, Animation in) {
    if (!canDismiss()) return false;
    if (!waitsForExit(out, in)) {
        dismissAndShow(parentAlert, out, in);
        return true;
    }
    if (!getParent()) return false;
    afterDismiss = [this, in](Node* node) {
        if (parentAlert) parentAlert->showAgain(node, in);
    };
    dismiss(out);
    return true;
}

void LMAlertBase::dismissAndShow(LMAlertBase* behind, Animation out, Animation in) {
    if (behind) behind->showAgain(getParent(), in);
    dismiss(out);
}

void LMAlertBase::showAgain(Node* node, Animation in) {
    if (isDismissing && getParent()) {              // still on its way out: it comes back when it has gone
        afterDismiss = [this, in](Node* parent) { showAgain(parent, in); };
        return;
    }
    isPushBack = false;
    showInNode(node, in);
}

}  // namespace lumaro2d
