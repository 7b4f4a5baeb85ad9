#include "engine/sprites/MotionStreak.h"

#include <algorithm>

namespace engine {

bool MotionStreak::initWithRate(float fadeTime, float segment, float ribbonWidth, const Color3& color,
                                Texture* picture, float pointsPerSecond) {
    if (!Node::init()) return false;
    fade = fadeTime;
    minSegment = segment == -1 ? ribbonWidth / 5 : segment;
    width = ribbonWidth;
    texture = picture;
    maxPoints = static_cast<int>(static_cast<double>(fadeTime) * pointsPerSecond) + 2;
    setColor(color);
    setUpdateEnabled(true);
    return true;
}

void MotionStreak::onEnter() {
    Node::onEnter();
    setUpdateEnabled(true);
}

void MotionStreak::update(float dt) {
    for (Point& point : points) point.life -= fade > 0 ? dt / fade : 1;
    while (!points.empty() && points.front().life <= 0) points.pop_front();

    if (!points.empty() && glm::distance(points.back().position, getPosition()) < minSegment) return;
    points.push_back({getPosition(), 1});
    if (static_cast<int>(points.size()) > maxPoints) points.pop_front();
}

void MotionStreak::visit(Renderer* renderer, const Mat4& parentTransform, uint32_t parentFlags) {
    ribbonTransform = parentTransform;
    Node::visit(renderer, parentTransform, parentFlags);
}

void MotionStreak::draw(Renderer* renderer, const Mat4&, uint32_t) {
    if (!texture || points.size() < 2) return;
    mesh.clear();
    Vec2 last = getSideOffset(0);
    for (int i = 1; i < static_cast<int>(points.size()); ++i) {
        Vec2 across = getSideOffset(i);
        if (glm::dot(across, last) < 0) across = -across;       // keeps the ribbon from twisting where it turns back
        mesh.add({{getCorner(i - 1, -last, 0), getCorner(i - 1, last, 1),
                   getCorner(i, -across, 0), getCorner(i, across, 1)}});
        last = across;
    }
    mesh.draw(this, renderer, texture, ribbonTransform);
}

Vec2 MotionStreak::getDirection(int from) const {
    const int index = std::clamp(from, 0, static_cast<int>(points.size()) - 2);
    return normalizedOrZero(points[index + 1].position - points[index].position);
}

// From a point to the ribbon's side, at right angles to the mean direction of the two segments that meet there.
Vec2 MotionStreak::getSideOffset(int index) const {
    const Vec2 before = getDirection(index - 1), after = getDirection(index);
    const Vec2 direction = normalizedOrZero(glm::dot(before, after) < 0 ? before - after : before + after);
    return Vec2(direction.y, -direction.x) * (width / 2);
}

Vertex MotionStreak::getCorner(int index, const Vec2& across, float u) const {
    const Point& point = points[index];
    const float v = static_cast<float>(index) / static_cast<float>(points.size() - 1);
    return {point.position + across, {u, v}, {255, 255, 255, static_cast<uint8_t>(point.life * 255)}};
}

}  // namespace engine
