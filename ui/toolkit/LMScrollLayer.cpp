#include "ui/toolkit/LMScrollLayer.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Call.h"
#include "engine/actions/Ease.h"
#include "engine/actions/Sequence.h"
#include "engine/base/Clock.h"
#include "engine/scene/Touch.h"
#include "ui/toolkit/LMMoveXY.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr const char* kDecelerate = "scrollDecelerating";
constexpr const char* kCheckRelocate = "checkRelocateScroll";
constexpr int kRelocateTag = 10, kOffsetTag = 12;   // tags of the container's actions; the return along y has 11
constexpr float kReturnTime = 0.8f;
constexpr float kOffsetSpeed = 400;                 // of an animated `setContentOffset`, in points per second

constexpr int64_t kVelocityWindow = 100'000'000;    // nanoseconds that count for the speed of a throw
constexpr size_t kMaxSamples = 10;
constexpr float kMaxSpeed = 8000, kMinSpeed = 1;    // of a throw, in points per second
constexpr float kReturnSpeed = 60;                  // beyond an edge; slower content turns back
constexpr float kMinDeceleration = 10000;           // beyond an edge, in points per second²

// What a `Bounce` allows beyond an edge. Distances are shares of the visible area.
struct BounceLimits {
    float dragged;                                  // where the content doesn't follow a finger any more
    // Up to there it follows a share of each movement: `follow` at the edge, then less and less, at most `maxFollow`.
    float follow, maxFollow;
    float thrown;                                   // how far it goes when it was thrown
};
constexpr BounceLimits kBounceLimits[] = {{0, 0, 0, 0}, {0.5f, 1, 0.3f, 0.3f}, {0.25f, 0.5f, 0.25f, 0.25f}};

const BounceLimits& getBounceLimits(LMScrollLayer::Bounce bounce) { return kBounceLimits[static_cast<int>(bounce)]; }
}  // namespace

LMScrollLayer* LMScrollLayer::create(const Size& size) { return createRef<LMScrollLayer>(size); }

LMScrollLayer* LMScrollLayer::create(const Size& boundSize, const Size& scrollSize) {
    return createRef<LMScrollLayer>(boundSize, scrollSize);
}

bool LMScrollLayer::init(const Size& boundSize, const Size& scrollSize) {
    if (!initContainer(boundSize, scrollSize)) return false;
    for (Node* node : {static_cast<Node*>(this), container.get()}) {
        node->setCascadesOpacity(true);
        node->setCascadesColor(true);
    }
    return true;
}

// The layer may have left the scene during the return from beyond an edge.
void LMScrollLayer::onEnter() {
    LMContainerLayer::onEnter();
    if (isScheduled(kDecelerate)) return;
    if (shouldRelocateX()) relocateContainerX(false);
    if (shouldRelocateY()) relocateContainerY(false);
}

void LMScrollLayer::setDeceleration(float factor) { deceleration = factor >= 1 ? 0.99f : std::max(factor, 0.0f); }

void LMScrollLayer::setScrollSize(const Size& size) {
    if (!container || size == getScrollSize()) return;
    container->setContentSize(size);
    placeContainer();
}

Size LMScrollLayer::getScrollSize() const { return container ? container->getContentSize() : Size(); }

void LMScrollLayer::placeContainer() {
    for (int axis : {kX, kY}) {
        const bool animated = isRelocating(axis);
        container->stopAction(kRelocateTag + axis);
        if (isBeyondEdge(axis)) relocate(axis, animated);
    }
}

Vec2 LMScrollLayer::getContentOffset() const { return container ? container->getPosition() : Vec2(); }

void LMScrollLayer::setContentOffset(const Vec2& offset, bool animated) {
    if (!container) return;
    stopScrollDecelerating();
    velocity = {};
    container->stopActions();
    if (!animated) {
        container->setPosition(offset);
        checkShouldRelocate();
        return notifyScroll();
    }
    const Vec2 distance = glm::abs(offset - container->getPosition());
    MoveTo* move = MoveTo::create(std::max(distance.x, distance.y) / kOffsetSpeed, offset);
    runAction(Ease::create(move, Easing::rateOut(3.2f)), kOffsetTag, [this] { checkShouldRelocate(); });
}

void LMScrollLayer::stopScrollAction() { container->stopAction(kOffsetTag); }

bool LMScrollLayer::isMovingToOffset() const { return container->findAction(kOffsetTag); }

void LMScrollLayer::runAction(TimedAction* move, int tag, std::function<void()> done) {
    Sequence* action = Sequence::create({move, Call::create(std::move(done))});
    action->setTag(tag);
    container->run(action);
    if (!isScheduled(kCheckRelocate)) schedule(kCheckRelocate, 0, [this](float) { checkRelocateScroll(); });
}

void LMScrollLayer::checkRelocateScroll() {
    if (!isRelocating(kX) && !isRelocating(kY) && !isMovingToOffset()) unschedule(kCheckRelocate);
    notifyScroll();
}

void LMScrollLayer::notifyScroll() {
    const RefPtr<LMScrollLayer> kept(this);
    containerDidScroll();
    if (const auto callback = didScrollCallback) callback(this);
}

float LMScrollLayer::minOffset(int axis) const {
    return getLength(getBoundSize(), axis) - getLength(getScrollSize(), axis);
}

// Content that is smaller than the visible area stays at its left or lower side.
float LMScrollLayer::getLowEdge(int axis) const {
    return std::min(axis == kX ? minOffsetX() : minOffsetY(), getHighEdge(axis));
}

float LMScrollLayer::clampOffset(int axis, float offset, float beyond) const {
    return std::clamp(offset, getLowEdge(axis) - beyond, getHighEdge(axis) + beyond);
}

bool LMScrollLayer::isBeyondEdge(int axis) const {
    const float offset = container->getPosition()[axis];
    return offset != clampOffset(axis, offset);
}

bool LMScrollLayer::isRelocating(int axis) const { return container->findAction(kRelocateTag + axis); }

bool LMScrollLayer::shouldRelocate(int axis) const { return container && !isRelocating(axis) && isBeyondEdge(axis); }

void LMScrollLayer::checkShouldRelocate() {
    if (shouldRelocateX()) relocateContainerX(true);
    if (shouldRelocateY()) relocateContainerY(true);
}

void LMScrollLayer::relocate(int axis, bool animated) {
    if (isRelocating(axis)) return;
    Vec2 offset = container->getPosition();
    offset[axis] = clampOffset(axis, offset[axis]);
    if (!animated) {
        container->setPosition(offset);
        return notifyScroll();
    }
    TimedAction* move = LMMoveX::create(kReturnTime, offset.x);
    if (axis == kY) move = LMMoveY::create(kReturnTime, offset.y);
    runAction(Ease::create(move, Easing::exponentialOut), kRelocateTag + axis,
              [this, axis] { axis == kX ? didRelocatedX() : didRelocatedY(); });
}

void LMScrollLayer::stopRelocating() {
    for (int axis : {kX, kY}) container->stopAction(kRelocateTag + axis);
}

void LMScrollLayer::springBack() {
    if (hasFingers() || isScheduled(kDecelerate) || isMovingToOffset()) return;
    stopRelocating();
    checkShouldRelocate();
}

bool LMScrollLayer::isTracked(const Touch* touch) const { return touch->getId() == trackedTouch; }

bool LMScrollLayer::onTouchBegan(Touch* touch, Event*) {
    if (direction == Direction::None || !isTouchable(touch)) return false;
    addFinger(touch);
    trackedTouch = touch->getId();
    moving = false;
    begin = {touch->getLocation(), Clock::monotonic()};
    samples = {begin};

    stopScrollDecelerating();
    stopScrollAction();
    checkShouldRelocate();
    return true;
}

void LMScrollLayer::onTouchMoved(Touch* touch, Event*) {
    const Vec2 delta = moveFinger(touch);
    if (!isTracked(touch)) return;
    if (!moving) {
        moving = true;
        if (const auto callback = willBeginDraggingCallback) callback(this);
        if (!moving) return;                        // the callback took the touch away
    }
    lastDelta = delta;
    checkTouchMoveX();
    checkTouchMoveY();

    Vec2 offset = container->getPosition() + lastDelta;
    for (int axis : {kX, kY}) {
        const float limit = bounce == Bounce::None ? 0 : maxBounceDistance[axis];
        if (limit >= 0) offset[axis] = clampOffset(axis, offset[axis], limit);
    }
    container->setPosition(offset);

    samples.push_back({touch->getLocation(), Clock::monotonic()});
    if (samples.size() > kMaxSamples) samples.erase(samples.begin());
    notifyScroll();
}

// Content that fits into the visible area stays where it is.
bool LMScrollLayer::scrollsAlong(int axis) const {
    return direction != (axis == kX ? Direction::Vertical : Direction::Horizontal) &&
           getLength(getScrollSize(), axis) > getLength(getBoundSize(), axis);
}

// The rubber band: beyond an edge the content follows less and less.
void LMScrollLayer::checkTouchMove(int axis) {
    const float window = getLength(getBoundSize(), axis), offset = container->getPosition()[axis];
    float& delta = lastDelta[axis];
    if (!scrollsAlong(axis)) delta = 0;

    const float beyond = delta > 0 ? offset - getHighEdge(axis) : getLowEdge(axis) - offset;
    if (delta == 0 || beyond < 0) return;

    const BounceLimits& limits = getBounceLimits(bounce);
    const float reach = window * limits.dragged;
    float factor = reach > 0 ? std::max(reach - beyond, 0.0f) * limits.follow / reach : 0;
    if (maxBounceDistance[axis] >= 0) factor = std::min(factor, maxBounceDistance[axis] / window);
    delta *= std::min(factor, limits.maxFollow);
}

void LMScrollLayer::onTouchEnded(Touch* touch, Event*) {
    removeFinger(touch);
    if (isTracked(touch) && moving) throwContent(touch->getLocation());
    else springBack();
}

void LMScrollLayer::onTouchCancelled(Touch* touch, Event* event) { LMScrollLayer::onTouchEnded(touch, event); }

void LMScrollLayer::onTouchesForgotten() {
    if (!hasFingers()) return;
    LMContainerLayer::onTouchesForgotten();
    moving = false;
    springBack();
}

void LMScrollLayer::throwContent(const Vec2& location) {
    moving = false;
    velocity = measureVelocity(location);
    for (int axis : {kX, kY}) if (!scrollsAlong(axis)) velocity[axis] = 0;
    springDeceleration = {-1, -1};
    stopRelocating();

    const bool willDecelerate = std::abs(velocity.x) >= kMinSpeed || std::abs(velocity.y) >= kMinSpeed;
    if (const auto callback = didEndDraggingCallback) callback(this, willDecelerate);
    if (!isMovingToOffset()) startScrollDecelerating();
}

// Counts only the last tenth of a second, so that a finger that rested before it let go throws nothing.
Vec2 LMScrollLayer::measureVelocity(const Vec2& location) const {
    const int64_t now = Clock::monotonic();
    const auto isRecent = [now](const Sample& sample) { return now - sample.time < kVelocityWindow; };
    Sample from = begin;
    if (!isRecent(begin)) {
        const auto first = std::find_if(samples.begin(), samples.end(), isRecent);
        from = first == samples.end() ? samples.back() : *first;
    }
    return glm::clamp((location - from.location) / getSecondsSince(from.time), -kMaxSpeed, kMaxSpeed);
}

void LMScrollLayer::startScrollDecelerating() {
    if (!isScheduled(kDecelerate)) schedule(kDecelerate, 0, [this](float dt) { scrollDecelerating(dt); });
}

void LMScrollLayer::stopScrollDecelerating() { unschedule(kDecelerate); }

void LMScrollLayer::scrollDecelerating(float dt) {
    const bool beyond[] = {scrollDeceleratingX(dt), scrollDeceleratingY(dt)};
    if (std::abs(velocity.x) <= kMinSpeed && std::abs(velocity.y) <= kMinSpeed) {
        stopScrollDecelerating();
        return notifyScroll();
    }
    Vec2 offset = container->getPosition() + velocity * dt;
    for (int axis : {kX, kY}) {
        if (!isRelocating(axis)) offset[axis] = clampOffset(axis, offset[axis], getReleaseLimit(axis));
    }
    scrollDeceleratingTo(offset);
    for (int axis : {kX, kY}) if (!beyond[axis]) velocity[axis] *= deceleratingRateValue();
    notifyScroll();
}

void LMScrollLayer::scrollDeceleratingTo(const Vec2& offset) { container->setPosition(offset); }

float LMScrollLayer::getReleaseLimit(int axis) const {
    const float limit = getLength(getBoundSize(), axis) * getBounceLimits(bounce).thrown;
    return maxBounceDistance[axis] >= 0 ? std::min(limit, maxBounceDistance[axis]) : limit;
}

// Slows down thrown content that is beyond an edge, so that it stops before `getReleaseLimit` and then returns. False
// if it isn't beyond an edge.
bool LMScrollLayer::decelerateBeyondEdge(int axis, float dt) {
    if (!isBeyondEdge(axis)) return false;
    float& speed = velocity[axis];
    float& spring = springDeceleration[axis];
    if (spring < 0) {
        const float offset = container->getPosition()[axis];
        const float room = getReleaseLimit(axis) - std::abs(offset - clampOffset(axis, offset));
        if (room > 0) spring = std::max(speed * speed / (2 * room), kMinDeceleration);
    }
    speed = spring < 0 ? 0 : std::copysign(std::max(std::abs(speed) - spring * dt, 0.0f), speed);
    if (std::abs(speed) <= kReturnSpeed) {
        speed = 0;
        relocate(axis, true);
    }
    return true;
}

}  // namespace lumaro2d
