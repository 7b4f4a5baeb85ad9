#include "ui/toolkit/LMScrollPageLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/actions/Call.h"
#include "engine/actions/Ease.h"
#include "engine/actions/MoveTo.h"
#include "engine/actions/Sequence.h"
#include "engine/base/Clock.h"
#include "engine/scene/Touch.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr const char* kCheck = "checkingScroll";
constexpr int kPageTag = 10;
constexpr float kPageTime = 0.7f;
constexpr float kFlickSpeed = 350;                  // points per second
}  // namespace

LMScrollPageLayer* LMScrollPageLayer::create(const Size& boundSize) { return createRef<LMScrollPageLayer>(boundSize); }

LMScrollPageLayer* LMScrollPageLayer::create(const Size& boundSize, const Size& pageSize, int numberOfPage) {
    return createRef<LMScrollPageLayer>(boundSize, pageSize, numberOfPage);
}

bool LMScrollPageLayer::init(const Size& boundSize, const Size& newPageSize, int newNumberOfPage) {
    if (!initContainer(boundSize, newPageSize)) return false;
    pageSize = newPageSize;
    numberOfPage = std::max(newNumberOfPage, 0);
    placeContainer();
    return true;
}

// The layer may have left the scene during a move between pages.
void LMScrollPageLayer::onEnter() {
    LMContainerLayer::onEnter();
    if (!isMovingToPage()) jumpToCurrentPage();
}

void LMScrollPageLayer::setDirection(Direction newDirection) {
    if (newDirection == direction) return;
    direction = newDirection;
    placeContainer();
}

void LMScrollPageLayer::setPageSize(const Size& size) {
    if (size == pageSize) return;
    pageSize = size;
    placeContainer();
}

void LMScrollPageLayer::setNumberOfPage(int number) {
    if (number == numberOfPage) return;
    numberOfPage = std::max(number, 0);
    currentPage = clampPage(currentPage);
    placeContainer();
}

void LMScrollPageLayer::setBounceRate(float rate) { bounceRate = std::clamp(rate, 0.0f, 1.0f); }

void LMScrollPageLayer::placeContainer() {
    Size size = pageSize;
    (getAxis() == kX ? size.width : size.height) *= numberOfPage;
    container->setContentSize(size);
    if (dragging && !pageMoveIssued) return;        // when the finger lets go, a page moves into place
    jumpToCurrentPage();
    notifyScroll();
}

void LMScrollPageLayer::jumpToCurrentPage() {
    container->stopAction(kPageTag);
    container->setPosition(positionForPage(currentPage));
}

void LMScrollPageLayer::notifyScroll() {
    const RefPtr<LMScrollPageLayer> kept(this);
    containerDidScroll();
    if (const auto callback = didScrollCallback) callback(this);
}

int LMScrollPageLayer::clampPage(int page) const { return std::max(std::min(page, numberOfPage - 1), 0); }

float LMScrollPageLayer::maxOffset(int axis) const {
    return (getLength(getBoundSize(), axis) - getLength(pageSize, axis)) / 2;
}

float LMScrollPageLayer::minOffset(int axis) const {
    const int last = axis == getAxis() ? clampPage(numberOfPage - 1) : 0;
    return maxOffset(axis) - last * getLength(pageSize, axis);
}

Vec2 LMScrollPageLayer::positionForPage(int page) const {
    const int axis = getAxis();
    Vec2 position;
    position[axis] = maxOffset(axis) - clampPage(page) * getLength(pageSize, axis);
    return position;
}

int LMScrollPageLayer::pageForPosition(const Vec2& position) const {
    const int axis = getAxis();
    const float length = getLength(pageSize, axis);
    if (length <= 0) return 0;
    const float firstEnds = maxOffset(axis) - std::min(getLength(getBoundSize(), axis), length) / 2;
    if (position[axis] > firstEnds) return 0;
    if (position[axis] <= minOffset(axis)) return clampPage(numberOfPage - 1);
    return clampPage(static_cast<int>((firstEnds - position[axis]) / length) + 1);
}

void LMScrollPageLayer::scrollToPage(int page, bool animated) {
    if (page == currentPage) return;
    if (animated) {
        pageMoveIssued = true;
        return moveToPage(page);
    }
    currentPage = clampPage(page);
    jumpToCurrentPage();
    notifyScroll();
}

bool LMScrollPageLayer::isMovingToPage() const { return container->findAction(kPageTag); }

void LMScrollPageLayer::moveToPage(int wanted) {
    const RefPtr<LMScrollPageLayer> kept(this);
    const int page = clampPage(wanted);
    willMoveToPage(page);
    if (const auto callback = willScrollToPageCallback) callback(this, page);

    container->stopAction(kPageTag);
    currentPage = page;
    Sequence* action = Sequence::create({
        Ease::create(MoveTo::create(kPageTime, positionForPage(page)), Easing::exponentialOut),
        Call::create([this, page] { didMoveToPage(page); }),
    });
    action->setTag(kPageTag);
    container->run(action);
    startCheckingScroll();
}

void LMScrollPageLayer::didMoveToPage(int page) {
    if (const auto callback = didScrollToPageCallback) callback(this, page);
}

void LMScrollPageLayer::startCheckingScroll() {
    if (didScrollCallback) scheduleCheckingScroll();
}

void LMScrollPageLayer::scheduleCheckingScroll() {
    if (!isScheduled(kCheck)) schedule(kCheck, 0, [this](float dt) { checkingScroll(dt); });
}

void LMScrollPageLayer::stopCheckingScroll() { unschedule(kCheck); }

void LMScrollPageLayer::checkingScroll(float) {
    if (!isMovingToPage()) stopCheckingScroll();
    notifyScroll();
}

bool LMScrollPageLayer::onTouchBegan(Touch* touch, Event*) {
    if (!scrollEnabled || !isTouchable(touch)) return false;
    addFinger(touch);
    lastDelta = {};
    previousMoveTime = lastMoveTime = Clock::monotonic();
    pageMoveIssued = dragging = false;
    return true;
}

void LMScrollPageLayer::onTouchMoved(Touch* touch, Event*) {
    const Vec2 delta = moveFinger(touch);
    if (!scrollEnabled || numberOfPage == 0 || pageMoveIssued) return;
    if (!dragging) {
        dragging = true;
        if (const auto callback = willBeginDraggingCallback) callback(this);
        if (!dragging) return;                      // the callback took the touch away
    }
    lastDelta = delta;
    if (getAxis() == kX) checkTouchMoveX();
    else checkTouchMoveY();
    previousMoveTime = std::exchange(lastMoveTime, Clock::monotonic());
    notifyScroll();
}

void LMScrollPageLayer::checkTouchMoveX() { drag(kX); }

void LMScrollPageLayer::checkTouchMoveY() { drag(kY); }

void LMScrollPageLayer::drag(int axis) {
    Vec2 position = container->getPosition();
    float& delta = lastDelta[axis];
    lastDelta[kX + kY - axis] = 0;

    const float target = position[axis] + delta;
    const float beyond = delta > 0 ? target - maxOffset(axis) : minOffset(axis) - target;
    if (beyond > 0) {
        const float reach = std::min(getLength(pageSize, axis), getLength(getBoundSize(), axis));
        delta *= beyond <= reach * bounceRate ? std::min((reach - beyond) / reach, bounceRate) : 0;
    }
    container->setPosition(position + lastDelta);
}

void LMScrollPageLayer::onTouchEnded(Touch* touch, Event*) {
    removeFinger(touch);
    const float seconds = getSecondsSince(previousMoveTime);
    if (std::exchange(dragging, false)) {
        if (const auto callback = didEndDraggingCallback) callback(this);
    }
    if (!pageMoveIssued) moveToNearestPage(lastDelta[getAxis()] / seconds);
}

void LMScrollPageLayer::onTouchCancelled(Touch* touch, Event* event) { onTouchEnded(touch, event); }

void LMScrollPageLayer::onTouchesForgotten() {
    if (!hasFingers()) return;
    LMContainerLayer::onTouchesForgotten();
    dragging = false;
    if (pageMoveIssued) return;
    if (isRunning()) moveToNearestPage(0);
    else jumpToCurrentPage();
}

// The nearest page, or after a flick the next one in its direction.
void LMScrollPageLayer::moveToNearestPage(float speed) {
    const int axis = getAxis();
    const Vec2 position = container->getPosition();
    int page = pageForPosition(position);
    const float offset = position[axis] - positionForPage(page)[axis];
    if (offset < 0 && speed <= -kFlickSpeed) ++page;
    if (offset > 0 && speed >= kFlickSpeed) --page;
    pageMoveIssued = true;
    moveToPage(page);
}

}  // namespace lumaro2d
