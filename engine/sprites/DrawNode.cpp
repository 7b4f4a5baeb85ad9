#include "engine/sprites/DrawNode.h"

namespace engine {

DrawNode::DrawNode(float lineWidth) : lineWidth(lineWidth) {}

void DrawNode::drawLine(const Vec2& from, const Vec2& to, const Color4& color) {
    const Vec2 direction = normalizedOrZero(to - from);
    const Vec2 side = Vec2(-direction.y, direction.x) * (lineWidth / 2);
    mesh.add({{{from - side, {}, color}, {to - side, {}, color}, {from + side, {}, color}, {to + side, {}, color}}});
}

void DrawNode::clear() { mesh.clear(); }

void DrawNode::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    mesh.draw(this, renderer, nullptr, transform);
}

}  // namespace engine
