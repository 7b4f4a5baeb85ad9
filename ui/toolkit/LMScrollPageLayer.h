#pragma once

#include <functional>

#include "ui/toolkit/LMContainerLayer.h"

namespace lumaro2d {

// A row or a column of equal pages of which one rests in the middle of the layer. A finger drags them; when it lets
// go, the nearest page moves into place, or the next one after a flick. Pages run to the right or upwards.
class LMScrollPageLayer : public LMContainerLayer {
public:
    enum class Direction { Horizontal = 1, Vertical };

    static LMScrollPageLayer* create(const engine::Size& boundSize);
    static LMScrollPageLayer* create(const engine::Size& boundSize, const engine::Size& pageSize, int numberOfPage = 1);
    using LMContainerLayer::init;
    bool init(const engine::Size& size) override { return init(size, size); }
    virtual bool init(const engine::Size& boundSize, const engine::Size& pageSize, int numberOfPage = 1);

    std::function<void(LMScrollPageLayer*)> willBeginDraggingCallback;
    std::function<void(LMScrollPageLayer*)> didEndDraggingCallback;
    std::function<void(LMScrollPageLayer*, int page)> willScrollToPageCallback;     // before an animated move
    std::function<void(LMScrollPageLayer*, int page)> didScrollToPageCallback;      // after an animated move
    std::function<void(LMScrollPageLayer*)> didScrollCallback;                      // after every move of the content

    void setDirection(Direction newDirection);              // default: `Horizontal`
    Direction getDirection() const { return direction; }
    void setPageSize(const engine::Size& size);
    engine::Size getPageSize() const { return pageSize; }
    void setNumberOfPage(int number);
    int getNumberOfPage() const { return numberOfPage; }

    void setScrollEnabled(bool on) { scrollEnabled = on; }  // whether fingers can scroll
    bool isScrollEnabled() const { return scrollEnabled; }

    // How far the content follows a finger beyond the first and last page, from 0 (not at all) to 1. By default 0.5.
    void setBounceRate(float rate);
    float getBounceRate() const { return bounceRate; }

    void scrollToPage(int page, bool animated);
    void setCurrentPage(int page) { scrollToPage(page, false); }
    int getCurrentPage() const { return currentPage; }      // while it moves, the page it moves to

    // The offsets that show the last page (minimum) and the first page (maximum).
    float minOffsetX() const { return minOffset(kX); }
    float maxOffsetX() const { return maxOffset(kX); }
    float minOffsetY() const { return minOffset(kY); }
    float maxOffsetY() const { return maxOffset(kY); }

    // Convert between a page and the container's position at which it rests in the middle. Other positions give the
    // nearest page.
    engine::Vec2 positionForPage(int page) const;
    int pageForPosition(const engine::Vec2& position) const;

    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;
    void onTouchesForgotten() override;

protected:
    // Move the container by `lastDelta`, less beyond the first and last page.
    virtual void checkTouchMoveX();
    virtual void checkTouchMoveY();

    void moveToPage(int page);                              // animated
    virtual void willMoveToPage(int /*page*/) {}
    virtual void didMoveToPage(int page);

    // Calls `containerDidScroll` and `didScrollCallback` in every frame of an animated move. By default this is only
    // started if there is a `didScrollCallback`. A subclass that always needs `containerDidScroll` overrides
    // `startCheckingScroll` to call `scheduleCheckingScroll`.
    virtual void startCheckingScroll();
    void scheduleCheckingScroll();
    void stopCheckingScroll();
    virtual void checkingScroll(float dt);

    void placeContainer() override;

    engine::Vec2 lastDelta;

private:
    int getAxis() const { return direction == Direction::Vertical ? kY : kX; }
    int clampPage(int page) const;
    float minOffset(int axis) const;
    float maxOffset(int axis) const;
    bool isMovingToPage() const;
    void drag(int axis);
    void moveToNearestPage(float speed);
    void jumpToCurrentPage();
    void notifyScroll();

    Direction direction = Direction::Horizontal;
    engine::Size pageSize;
    int numberOfPage = 0, currentPage = 0;
    float bounceRate = 0.5f;
    bool scrollEnabled = true;

    bool dragging = false;
    bool pageMoveIssued = false;                            // if true, fingers move nothing until a new one comes down
    int64_t previousMoveTime = 0, lastMoveTime = 0;         // nanoseconds
};

}  // namespace lumaro2d
