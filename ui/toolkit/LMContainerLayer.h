#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "engine/base/RefPtr.h"
#include "ui/toolkit/LMClipLayer.h"

namespace lumaro2d {

// The base class of layers whose content scrolls. The layer itself, the "bound", is the visible area. Children are
// added to the container, a node that fingers move. `addChildToBound` adds nodes that don't scroll.
class LMContainerLayer : public LMClipLayer {
public:
    void enableTouch() { setTouchEnabled(true); }           // on by default
    void disableTouch() { setTouchEnabled(false); }
    void setSwallowTouch(bool on) { setSwallowsTouches(on); }       // on by default
    bool getSwallowTouch() const { return swallows(); }

    void setBoundSize(const engine::Size& size);
    engine::Size getBoundSize() const { return getContentSize(); }
    void setContentSize(const engine::Size& size) override { setBoundSize(size); }

    using LMClipLayer::addChild;
    void addChild(engine::Node* child, int z, int tag) override;
    void removeChild(engine::Node* child, bool cleanup = true) override;
    void removeAllChildrenWithCleanup(bool cleanup) override;
    const engine::Vector<engine::Node*>& getChildren() const override;

    // A positive `z` is in front of the content, a negative one behind it.
    void addChildToBound(engine::Node* child);
    void addChildToBound(engine::Node* child, int z);
    void addChildToBound(engine::Node* child, int z, int tag);
    void addChildToBound(engine::Node* child, int z, const std::string& name);
    void removeChildFromBound(engine::Node* child, bool cleanup = true);

protected:
    static constexpr int kX = 0, kY = 1;                    // the axes, as indices into a `Vec2`
    static float getLength(const engine::Size& size, int axis) { return axis == kX ? size.width : size.height; }

    bool initContainer(const engine::Size& boundSize, const engine::Size& containerSize);

    // Whether a new touch may move the content: the layer is visible and, if it clips, the finger is on it.
    bool isTouchable(const engine::Touch* touch) const;

    // Follow the fingers that are on the content. `moveFinger` returns how far a finger has moved since its last call.
    void addFinger(const engine::Touch* touch);
    engine::Vec2 moveFinger(const engine::Touch* touch);
    void removeFinger(const engine::Touch* touch);
    bool hasFingers() const { return !fingers.empty(); }
    void onTouchesForgotten() override;

    // Seconds since a time of `Clock::monotonic`, to measure speeds with. At least a frame's length, since a long frame
    // may bring several touches at once.
    static float getSecondsSince(int64_t time);

    // Called when the bound or the content has a new size: moves the container to where it belongs.
    virtual void placeContainer() = 0;

    // Called after the container has moved.
    virtual void containerDidScroll() {}

    engine::RefPtr<engine::Node> container;

private:
    std::map<int, engine::Vec2> fingers;                    // by touch id: where each was last
};

}  // namespace lumaro2d
