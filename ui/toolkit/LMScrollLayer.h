#pragma once

#include <functional>
#include <vector>

#include "ui/toolkit/LMContainerLayer.h"

namespace engine {
class TimedAction;
}

namespace lumaro2d {

// Content that a finger drags and throws. It slides on, slower with every frame; beyond an edge a rubber band holds it
// back and a spring returns it. The offset is the container's position: 0 shows the content's left or lower edge,
// the smallest one its right or upper edge.
class LMScrollLayer : public LMContainerLayer {
public:
    enum class Direction { None, Horizontal, Vertical, Both };      // with `None` it takes no touches

    // How far the content goes beyond its edges: not at all, up to half of the visible area, up to a quarter of it.
    enum class Bounce { None, Wide, Narrow };

    static LMScrollLayer* create(const engine::Size& size);
    static LMScrollLayer* create(const engine::Size& boundSize, const engine::Size& scrollSize);
    using LMContainerLayer::init;
    bool init(const engine::Size& size) override { return init(size, size); }
    virtual bool init(const engine::Size& boundSize, const engine::Size& scrollSize);

    std::function<void(LMScrollLayer*)> didScrollCallback;          // after every move of the content
    std::function<void(LMScrollLayer*)> willBeginDraggingCallback;
    std::function<void(LMScrollLayer*, bool willDecelerate)> didEndDraggingCallback;

    void setDirection(Direction newDirection) { direction = newDirection; }     // default: `Both`
    Direction getDirection() const { return direction; }
    void setBounce(Bounce newBounce) { bounce = newBounce; }        // default: `Wide`
    Bounce getBounce() const { return bounce; }
    void setDeceleration(float factor);                             // share of speed left after a frame; default 0.95
    float getDeceleration() const { return deceleration; }

    // How many points the content may go beyond an edge. If negative, the default, only `Bounce` limits it.
    void setMaxBounceDistanceX(float distance) { maxBounceDistance.x = distance; }
    void setMaxBounceDistanceY(float distance) { maxBounceDistance.y = distance; }
    float getMaxBounceDistanceX() const { return maxBounceDistance.x; }
    float getMaxBounceDistanceY() const { return maxBounceDistance.y; }

    void setScrollSize(const engine::Size& size);                   // the size of the content
    engine::Size getScrollSize() const;

    // An offset beyond an edge springs back.
    void setContentOffset(const engine::Vec2& offset, bool animated);
    engine::Vec2 getContentOffset() const;

    // The offsets that show the edges of the content.
    virtual float minOffsetX() const { return minOffset(kX); }
    virtual float maxOffsetX() const { return 0; }
    virtual float minOffsetY() const { return minOffset(kY); }
    virtual float maxOffsetY() const { return 0; }

    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;
    void onTouchesForgotten() override;

protected:
    // Whether the content follows this finger. It only follows the finger that was put down most recently.
    bool isTracked(const engine::Touch* touch) const;

    // Change `lastDelta`, by which a drag is about to move the content.
    virtual void checkTouchMoveX() { checkTouchMove(kX); }
    virtual void checkTouchMoveY() { checkTouchMove(kY); }

    // `scrollDecelerating` is called in every frame after a throw. `scrollDeceleratingX` and `scrollDeceleratingY`
    // slow down content that is beyond an edge, and return whether it is.
    void startScrollDecelerating();
    void stopScrollDecelerating();
    void scrollDecelerating(float dt);
    bool scrollDeceleratingX(float dt) { return decelerateBeyondEdge(kX, dt); }
    bool scrollDeceleratingY(float dt) { return decelerateBeyondEdge(kY, dt); }
    virtual void scrollDeceleratingTo(const engine::Vec2& offset);
    virtual float deceleratingRateValue() const { return deceleration; }

    // `relocateContainerX` and `Y` move content that is beyond an edge back to it. `shouldRelocateX` and `Y` are false
    // while such a move runs.
    bool shouldRelocateX() const { return shouldRelocate(kX); }
    bool shouldRelocateY() const { return shouldRelocate(kY); }
    void relocateContainerX(bool animated) { relocate(kX, animated); }
    void relocateContainerY(bool animated) { relocate(kY, animated); }
    virtual void didRelocatedX() {}
    virtual void didRelocatedY() {}
    void checkShouldRelocate();

    // Starts the return from beyond an edge anew, unless a finger, a throw or `setContentOffset` still moves the
    // content: these end with a return anyway.
    void springBack();

    // Brings an offset between the edges, or to at most `beyond` points outside them.
    float clampOffset(int axis, float offset, float beyond = 0) const;

    void stopScrollAction();                                        // ends an animated `setContentOffset`
    void checkRelocateScroll();                                     // runs in every frame while an action moves the content
    void placeContainer() override;

    engine::Vec2 lastDelta;

private:
    struct Sample {
        engine::Vec2 location;
        int64_t time = 0;                                           // nanoseconds
    };

    float minOffset(int axis) const;
    float getLowEdge(int axis) const;
    float getHighEdge(int axis) const { return axis == kX ? maxOffsetX() : maxOffsetY(); }
    bool isMovingToOffset() const;
    bool isBeyondEdge(int axis) const;
    bool isRelocating(int axis) const;
    bool shouldRelocate(int axis) const;
    void relocate(int axis, bool animated);
    void stopRelocating();

    bool scrollsAlong(int axis) const;
    void checkTouchMove(int axis);
    void throwContent(const engine::Vec2& location);
    engine::Vec2 measureVelocity(const engine::Vec2& location) const;
    bool decelerateBeyondEdge(int axis, float dt);
    float getReleaseLimit(int axis) const;
    void runAction(engine::TimedAction* move, int tag, std::function<void()> done);
    void notifyScroll();

    Direction direction = Direction::Both;
    Bounce bounce = Bounce::Wide;
    float deceleration = 0.95f;
    engine::Vec2 maxBounceDistance{-1, -1};

    int trackedTouch = -1;
    bool moving = false;                                            // the tracked finger has moved
    Sample begin;                                                   // where and when that finger came down
    std::vector<Sample> samples;                                    // its last places, the oldest first

    engine::Vec2 velocity;                                          // points per second
    engine::Vec2 springDeceleration;                                // points per second²; negative: not known yet
};

}  // namespace lumaro2d
