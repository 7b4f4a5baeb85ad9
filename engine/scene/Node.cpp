#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include <glm/trigonometric.hpp>

#include "engine/base/Log.h"
#include "engine/render/ProgramState.h"
#include "engine/scene/Action.h"
#include "engine/scene/ActionList.h"
#include "engine/scene/Round.h"
#include "engine/scene/Scheduler.h"

namespace engine {

namespace {
uint8_t multiply(uint8_t own, uint8_t parent) { return static_cast<uint8_t>(own * parent / 255); }
}  // namespace

Node* Node::create() { return createRef<Node>(); }

bool Node::init() { return true; }

Node::Node() = default;

Node::~Node() {
    stopActions();
    if (usesScheduler) Scheduler::unscheduleAll(this);
    for (Node* child : children) child->parent = nullptr;
}

void Node::setPosition(const Vec2& newPosition) {
    position = newPosition;
    transformDirty = true;
}

void Node::setX(float x) { setPosition({x, position.y}); }

void Node::setY(float y) { setPosition({position.x, y}); }

void Node::setRotation(float degrees) {
    rotation = degrees;
    transformDirty = true;
}

void Node::setScale(float factor) {
    scale = {factor, factor};
    transformDirty = true;
}

void Node::setScaleX(float factor) {
    scale.x = factor;
    transformDirty = true;
}

void Node::setScaleY(float factor) {
    scale.y = factor;
    transformDirty = true;
}

void Node::setAnchor(const Vec2& fraction) {
    anchor = fraction;
    transformDirty = true;
}

Vec2 Node::getAnchorInPoints() const {
    const Size size = getContentSize();
    return {anchor.x * size.width, anchor.y * size.height};
}

void Node::setPositionedByAnchor(bool on) {
    positionedByAnchor = on;
    transformDirty = true;
}

void Node::setContentSize(const Size& size) { contentSize = size; }

Size Node::getContentSize() const { return contentSize; }

const Transform2D& Node::getTransform() const {
    const Size size = getContentSize();             // lays a label's text out if it has changed
    const bool resized = size != transformSize;
    if (!transformDirty && !resized) return localTransform;
    transformDirty = false;
    transformSize = size;
    ownFlags |= resized ? kAllChanged : kTransformChanged;

    float cosine = 1, sine = 0;
    if (rotation != 0) {
        const float angle = glm::radians(rotation);
        cosine = std::cos(angle);
        sine = std::sin(angle);
    }
    const Vec2 across = Vec2(cosine, -sine) * scale.x, up = Vec2(sine, cosine) * scale.y;
    const Vec2 pivot(anchor.x * size.width, anchor.y * size.height);
    const Vec2 corner = positionedByAnchor ? position : position + pivot;   // where the anchor lies in the parent
    localTransform = {across, up, corner - across * pivot.x - up * pivot.y};
    return localTransform;
}

Mat4 Node::getLocalTransform() const { return toMat4(getTransform()); }

Vec2 Node::toWorld(const Vec2& local) const {
    Vec2 point = local;
    for (const Node* node = this; node; node = node->parent) point = node->getTransform() * Vec3(point, 1);
    return point;
}

Vec2 Node::toLocal(const Vec2& world) const { return findLocal(world).value_or(Vec2()); }

// Converts a world point to the node's own points. Empty when the node or an ancestor is scaled to 0.
std::optional<Vec2> Node::findLocal(const Vec2& world) const {
    Transform2D toWorld = getTransform();
    for (const Node* node = parent; node; node = node->parent) toWorld = combine(node->getTransform(), toWorld);

    const float area = toWorld[0].x * toWorld[1].y - toWorld[0].y * toWorld[1].x;
    if (area == 0 || !std::isfinite(area)) return std::nullopt;
    const Vec2 offset = world - toWorld[2];
    return Vec2(offset.x * toWorld[1].y - offset.y * toWorld[1].x,
                offset.y * toWorld[0].x - offset.x * toWorld[0].y) / area;
}

bool Node::containsWorldPoint(const Vec2& world) const {
    const std::optional<Vec2> point = findLocal(world);
    return point && Rect{{0, 0}, getContentSize()}.contains(*point);
}

Rect Node::getBounds() const {
    const Transform2D& transform = getTransform();
    const Size size = getContentSize();
    const Vec2 across = transform[0] * size.width, up = transform[1] * size.height;
    const Vec2 low = transform[2] + glm::min(across, Vec2()) + glm::min(up, Vec2());
    const Vec2 extent = glm::abs(across) + glm::abs(up);
    return {low, {extent.x, extent.y}};
}

void Node::setVisible(bool on) {
    if (on && !visible) missedFlags = kAllChanged;
    visible = on;
}

bool Node::isVisibleInTree() const {
    for (const Node* node = this; node; node = node->parent) {
        if (!node->visible) return false;
    }
    return true;
}

void Node::setOpacity(uint8_t newOpacity) {
    opacity = newOpacity;
    updateOpacity();
}

void Node::setColor(const Color3& newColor) {
    color = newColor;
    updateColor();
}

void Node::setCascadesOpacity(bool on) {
    cascadesOpacity = on;
    for (int i = 0; i < children.size(); ++i) children.at(i)->updateOpacity();
}

void Node::setCascadesColor(bool on) {
    cascadesColor = on;
    for (int i = 0; i < children.size(); ++i) children.at(i)->updateColor();
}

void Node::updateOpacity() { applyParentOpacity(parent && parent->cascadesOpacity ? parent->displayed.a : 255); }

void Node::updateColor() { applyParentColor(parent && parent->cascadesColor ? parent->getDisplayedColor() : kWhite); }

void Node::applyParentOpacity(uint8_t parentOpacity) {
    displayed.a = multiply(opacity, parentOpacity);
    if (!cascadesOpacity) return;
    for (int i = 0; i < children.size(); ++i) children.at(i)->updateOpacity();
}

void Node::applyParentColor(const Color3& parentColor) {
    displayed.r = multiply(color.r, parentColor.r);
    displayed.g = multiply(color.g, parentColor.g);
    displayed.b = multiply(color.b, parentColor.b);
    if (!cascadesColor) return;
    for (int i = 0; i < children.size(); ++i) children.at(i)->updateColor();
}

void Node::setProgramState(ProgramState* state) { programState = state; }

ProgramState* Node::getProgramState() const { return programState; }

void Node::setProgram(Program* program) { programState = program ? ProgramState::getShared(program) : nullptr; }

Program* Node::getProgram() const { return programState ? programState->getProgram() : nullptr; }

void Node::addChild(Node* child) { addChild(child, child ? child->z : 0); }

void Node::addChild(Node* child, int newZ) { addChild(child, newZ, child ? child->tag : -1); }

void Node::addChild(Node* child, int newZ, const std::string& newName) {
    if (child && !child->parent) child->name = newName;
    addChild(child, newZ);
}

void Node::addChild(Node* child, int newZ, int newTag) {
    bool fits = child && !child->parent;
    for (const Node* node = this; node; node = node->parent) fits = fits && node != child;
    if (!fits) {
        Log::write("Warning: a child must be a node without a parent, and not above its new one");
        return;
    }

    static int64_t insertions = 0;
    child->insertionOrder = ++insertions;
    child->parent = this;
    child->tag = newTag;
    child->missedFlags = kAllChanged;
    children.add(child);
    child->setZOrder(newZ);
    child->updateOpacity();
    child->updateColor();
    if (running) child->enter();
}

void Node::removeChild(Node* child, bool withCleanup) { removeOwnChild(child, withCleanup); }

void Node::removeAllChildrenWithCleanup(bool withCleanup) {
    for (Node* child : Vector<Node*>(children)) removeOwnChild(child, withCleanup);
}

void Node::removeAllChildren() { removeAllChildrenWithCleanup(true); }

// The child keeps its parent until its `onExit` and its cleanup are over.
void Node::removeOwnChild(Node* child, bool withCleanup) {
    const int index = children.indexOf(child);
    if (index < 0) return;
    const RefPtr<Node> kept(this);
    child->liveUntilFrameEnd();
    children.removeAt(index);

    if (child->running) child->onExit();
    if (withCleanup) child->cleanup();
    child->parent = nullptr;
    child->updateOpacity();
    child->updateColor();
}

const Vector<Node*>& Node::getChildren() const { return children; }

int Node::getChildrenCount() const { return getChildren().size(); }

Node* Node::getChildByTag(int wanted) const {
    for (Node* child : getChildren()) {
        if (child->tag == wanted) return child;
    }
    return nullptr;
}

Node* Node::getChildByName(const std::string& wanted) const {
    for (Node* child : getChildren()) {
        if (child->name == wanted) return child;
    }
    return nullptr;
}

void Node::removeFromParent() {
    if (parent) parent->removeOwnChild(this, true);
}

void Node::detachFromParent() {
    if (parent) parent->removeOwnChild(this, false);
}

void Node::setZOrder(int newZ) {
    z = newZ;
    if (parent) parent->childrenSorted = false;
}

void Node::sortChildren() {
    childrenSorted = true;
    const auto isBehind = [](const Node* one, const Node* other) {
        return one->z != other->z ? one->z < other->z : one->insertionOrder < other->insertionOrder;
    };
    if (std::is_sorted(children.begin(), children.end(), isBehind)) return;
    std::vector<Node*> order(children.begin(), children.end());
    std::sort(order.begin(), order.end(), isBehind);
    Vector<Node*> sorted;
    sorted.reserve(children.size());
    for (Node* child : order) sorted.add(child);
    children = std::move(sorted);
}

Action* Node::run(Action* action) {
    if (!action || getUseCount() == 0) return action;       // a node that is being destroyed does nothing new
    if (action->getTarget()) {
        Log::write("Warning: an action that runs already can't be run again");
        return action;
    }
    const RefPtr<Action> kept(action);
    action->startWithTarget(this);
    ActionList::get(this).add(action);
    return action;
}

Action* Node::findAction(int wanted) const { return actions ? actions->find(wanted) : nullptr; }

void Node::stopAction(int wanted) {
    if (Action* action = findAction(wanted)) actions->stop(action);
}

void Node::stopActions() {
    if (actions) actions->stopAll();
}

void Node::setUpdateEnabled(bool on) {
    usesScheduler = usesScheduler || on;
    Scheduler::setUpdateEnabled(this, on);
}

void Node::schedule(const std::string& key, float interval, std::function<void(float)> function, int times) {
    usesScheduler = true;
    Scheduler::scheduleNode(this, key, interval, std::move(function), times);
}

void Node::unschedule(const std::string& key) { Scheduler::unschedule(this, key); }

bool Node::isScheduled(const std::string& key) const { return Scheduler::isScheduled(this, key); }

void Node::pause() { paused = true; }

void Node::resume() {
    if (paused) activeSince = Round::getNumber();
    paused = false;
}

void Node::cleanup() {
    stopActions();
    if (usesScheduler) Scheduler::unscheduleAll(this);
    for (Node* child : Vector<Node*>(children)) child->cleanup();
}

void Node::liveUntilFrameEnd() {
    keepForThisFrame(this);
}

bool Node::isActive() const { return running && !paused && activeSince != Round::getNumber(); }

void Node::update(float) {}

void Node::enter() {
    onEnter();
    if (parent && parent->entered) finishEntering();
}

void Node::onEnter() {
    running = true;
    entered = paused = false;
    activeSince = Round::getNumber();
    for (Node* child : Vector<Node*>(children)) {
        if (child->parent == this && !child->running) child->enter();
    }
}

void Node::finishEntering() {
    if (!running || entered) return;
    const RefPtr<Node> kept(this);
    onEnterTransitionDidFinish();
    if (const auto callback = enteredCallback) callback();
}

void Node::onEnterTransitionDidFinish() {
    entered = true;
    for (Node* child : Vector<Node*>(children)) {
        if (child->parent == this) child->finishEntering();
    }
}

void Node::onExit() {
    running = entered = false;
    for (Node* child : Vector<Node*>(children)) {
        if (child->parent == this && child->running) child->onExit();
    }
}

void Node::setEnteredCallback(std::function<void()> callback) { enteredCallback = std::move(callback); }

void Node::visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    if (!visible) return;
    // The transform is compared with the last visit's, too: some frames may leave the node out, or draw it in another
    // place, for example into a texture.
    const Transform2D worldNow = combine(toTransform2D(parentTransform), getTransform());
    const uint32_t flags = parentFlags | std::exchange(ownFlags, 0) |
                           (worldNow != worldTransform ? kTransformChanged : 0);
    worldTransform = worldNow;
    const Mat4 transform = toMat4(worldNow);

    getSortedChildren();
    int i = 0;
    for (; i < children.size() && children.at(i)->z < 0; ++i) children.at(i)->visitFromParent(renderer, transform, flags);
    draw(renderer, transform, flags);
    for (; i < children.size(); ++i) children.at(i)->visitFromParent(renderer, transform, flags);
}

// For a child that was just added or shown again, everything counts as changed.
void Node::visitFromParent(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    if (!visible) return;
    const uint32_t flags = parentFlags | missedFlags;
    missedFlags = 0;
    visit(renderer, parentTransform, flags);
}

void Node::draw(Renderer*, const Mat4&, uint32_t) {}

}  // namespace engine
