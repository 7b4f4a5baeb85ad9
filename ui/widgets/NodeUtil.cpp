#include "ui/widgets/NodeUtil.h"

#include <algorithm>

#include <glm/trigonometric.hpp>

#include "engine/actions/Actions.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Sprite.h"
#include "ui/widgets/SpriteUtil.h"

using namespace engine;

namespace {
enum Axis { kHorizontal = 0, kVertical = 1 };

void alignChildren(Node* node, Axis axis, float gap, const Vec2& anchor) {
    if (!node || node->getChildrenCount() == 0) return;
    const int across = 1 - axis;
    Vec2 total;
    float next = 0;
    for (Node* child : node->getChildren()) {
        if (!child->isVisible()) continue;
        const Size size = child->getContentSize();
        const Vec2 unscaled(size.width, size.height);
        const Vec2 scaled = unscaled * Vec2(child->getScaleX(), child->getScaleY());
        Vec2 position = unscaled / 2.0f;
        position[axis] += next;
        child->setPosition(position);
        total[across] = std::max(total[across], scaled[across]);
        total[axis] = next + scaled[axis];
        next += scaled[axis] + gap;
    }
    node->setContentSize({total.x, total.y});
    node->setAnchor(anchor);
    node->setPositionedByAnchor(true);
}
}  // namespace

void NodeUtil::pauseAllNodes(Node* node) {
    TraversalNode(node, [](Node* each) { each->pause(); });
}

void NodeUtil::resumeAllNodes(Node* node) {
    TraversalNode(node, [](Node* each) { each->resume(); });
}

void NodeUtil::TraversalNode(Node* node, const std::function<void(Node*)>& visitor) {
    if (!node) return;
    const RefPtr<Node> kept(node);
    visitor(node);
    for (Node* child : Vector<Node*>(node->getChildren())) TraversalNode(child, visitor);
}

Node* NodeUtil::createBackgroundNode(const std::string& file, bool) {
    Sprite* picture = SpriteUtil::create(file);
    const Size size = picture->getContentSize();
    picture->setPosition(size.getMiddle());

    Node* node = Node::create();
    node->setCascadesOpacity(true);
    node->setContentSize(size);
    node->addChild(picture);
    return node;
}

void NodeUtil::runShowAction(Node* node, float delay) {
    if (!node) return;
    auto* grow = Ease::create(ScaleTo::create(0.4f, node->getScaleX(), node->getScaleY()), Easing::backOut);
    auto* appear = Ease::create(FadeTo::create(0.3f, 255), Easing::sineOut);
    node->setScale(0);
    node->setOpacity(0);
    node->run(Sequence::create({Delay::create(delay), Together::create({grow, appear})}));
}

void NodeUtil::Arch(const Vector<Node*>& nodes, const Vec2& center, float radius, float factor, int direction) {
    if (direction != 1 && direction != -1) return;
    const Vec2 pivot = center + Vec2(0, radius * direction);
    for (Node* node : nodes) {
        const float angle = (center.x - node->getPosition().x) / radius * -direction * factor;
        node->setPosition(rotatedAbout({center.x, node->getPosition().y}, pivot, angle));
        node->setRotation(-glm::degrees(angle));
    }
}

float NodeUtil::getRealScale(Node* node) {
    float scale = 1;
    for (; node; node = node->getParent()) scale *= node->getScale();
    return scale;
}

Vec2 NodeUtil::getWorldMiddle(const Node* node) {
    if (!node) return {0, 0};
    return node->toWorld(node->getContentSize().getMiddle());
}

void NodeUtil::alignChildrenVertically(Node* node, float gap, const Vec2& anchor) {
    alignChildren(node, kVertical, gap, anchor);
}

void NodeUtil::alignChildrenHorizontally(Node* node, float gap, const Vec2& anchor) {
    alignChildren(node, kHorizontal, gap, anchor);
}
