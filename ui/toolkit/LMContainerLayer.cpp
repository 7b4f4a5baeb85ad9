#include "ui/toolkit/LMContainerLayer.h"

#include <algorithm>
#include <utility>

#include "engine/base/Clock.h"
#include "engine/scene/Director.h"
#include "engine/scene/Touch.h"

using namespace engine;

namespace lumaro2d {

bool LMContainerLayer::initContainer(const Size& boundSize, const Size& containerSize) {
    if (!LMClipLayer::init(boundSize)) return false;
    setAnchor({0, 0});
    setPositionedByAnchor(true);
    container = Node::create();
    container->setContentSize(containerSize);
    addChildToBound(container);
    enableTouch();
    return true;
}

void LMContainerLayer::setBoundSize(const Size& size) {
    if (size == getBoundSize()) return;
    LMClipLayer::setContentSize(size);
    if (container) placeContainer();
}

void LMContainerLayer::addChild(Node* child, int z, int tag) {
    if (container && child) container->addChild(child, z, tag);
}

void LMContainerLayer::removeChild(Node* child, bool cleanup) {
    if (container) container->removeChild(child, cleanup);
}

void LMContainerLayer::removeAllChildrenWithCleanup(bool cleanup) {
    if (container) container->removeAllChildrenWithCleanup(cleanup);
}

const Vector<Node*>& LMContainerLayer::getChildren() const {
    return container ? container->getChildren() : LMClipLayer::getChildren();
}

void LMContainerLayer::addChildToBound(Node* child) {
    if (child) addChildToBound(child, child->getZOrder());
}

void LMContainerLayer::addChildToBound(Node* child, int z) {
    if (child) addChildToBound(child, z, child->getTag());
}

void LMContainerLayer::addChildToBound(Node* child, int z, int tag) {
    if (child) LMClipLayer::addChild(child, z, tag);
}

void LMContainerLayer::addChildToBound(Node* child, int z, const std::string& name) {
    if (child && !child->getParent()) child->setName(name);
    addChildToBound(child, z);
}

void LMContainerLayer::removeChildFromBound(Node* child, bool cleanup) { LMClipLayer::removeChild(child, cleanup); }

bool LMContainerLayer::isTouchable(const Touch* touch) const {
    return isVisibleInTree() && (!getClipTopBounds() || containsWorldPoint(touch->getLocation()));
}

void LMContainerLayer::addFinger(const Touch* touch) { fingers[touch->getId()] = touch->getLocation(); }

Vec2 LMContainerLayer::moveFinger(const Touch* touch) {
    const auto found = fingers.find(touch->getId());
    if (found == fingers.end()) return {};
    return touch->getLocation() - std::exchange(found->second, touch->getLocation());
}

void LMContainerLayer::removeFinger(const Touch* touch) { fingers.erase(touch->getId()); }

void LMContainerLayer::onTouchesForgotten() { fingers.clear(); }

float LMContainerLayer::getSecondsSince(int64_t time) {
    const double seconds = static_cast<double>(Clock::monotonic() - time) / 1e9;
    const double frame = std::max<double>(Director::getFrameInterval(), Director::getFrameLength());
    return static_cast<float>(std::max(seconds, frame));
}

}  // namespace lumaro2d
