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
    if (!texture) return;
    mesh.clear();
    for (int i = 1; i < static_cast<int>(points.size()); ++i) {
        mesh.add({{getCorner(i - 1, -1), getCorner(i - 1, 1), getCorner(i, -1), getCorner(i, 1)}});
    }
    mesh.draw(this, renderer, texture, ribbonTransform);
}

Vertex MotionStreak::getCorner(int index, int side) const {
    const int last = static_cast<int>(points.size()) - 1;
    const Vec2 way = points[std::min(index + 1, last)].position - points[std::max(index - 1, 0)].position;
    const Vec2 across = normalizedOrZero({way.y, -way.x}) * (width / 2 * static_cast<float>(side));
    const Vec2 texCoord(side < 0 ? 0 : 1, static_cast<float>(index) / static_cast<float>(last));
    return {points[index].position + across, texCoord, {255, 255, 255, static_cast<uint8_t>(points[index].life * 255)}};
}

}  // namespace engine
