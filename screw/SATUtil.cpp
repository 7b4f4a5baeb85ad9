#include "screw/SATUtil.h"

#include <algorithm>
#include <cmath>
#include <utility>

using namespace engine;

using Polygon = SATUtil::Polygon;

static float cross(const Vec2& a, const Vec2& b) { return a.x * b.y - a.y * b.x; }
static Vec2 normalOf(const Vec2& edge) { return {-edge.y, edge.x}; }

struct Edge {
    Vec2 from, to;
    Vec2 getDirection() const { return to - from; }
};

static std::vector<Edge> edgesOf(const Polygon& polygon) {
    std::vector<Edge> edges;
    edges.reserve(polygon.size());
    for (size_t i = 0; i < polygon.size(); ++i) edges.push_back({polygon[i], polygon[(i + 1) % polygon.size()]});
    return edges;
}

// The range that the polygon covers when it is projected onto the axis. Its ends are real distances only if the axis
// has length 1.
static std::pair<float, float> project(const Polygon& polygon, const Vec2& axis) {
    std::pair<float, float> range(INFINITY, -INFINITY);
    for (const Vec2& point : polygon) {
        const float place = glm::dot(point, axis);
        range = {std::min(range.first, place), std::max(range.second, place)};
    }
    return range;
}

bool SATUtil::isSeparatingAxis(const Vec2& axis, const Polygon& a, const Polygon& b) {
    const auto [minA, maxA] = project(a, axis);
    const auto [minB, maxB] = project(b, axis);
    return maxB < minA || maxA < minB;
}

bool SATUtil::isConvexPolygonsIntersecting(const Polygon& a, const Polygon& b) {
    for (const Polygon* polygon : {&a, &b}) {
        for (const Edge& edge : edgesOf(*polygon)) {
            if (isSeparatingAxis(normalOf(edge.getDirection()), a, b)) return false;
        }
    }
    return true;
}

bool SATUtil::isPointInConvexPolygon(const Vec2& point, const Polygon& polygon) {
    for (const Edge& edge : edgesOf(polygon)) {
        if (cross(edge.getDirection(), point - edge.from) < 0) return false;
    }
    return true;
}

float SATUtil::pointToSegmentDistance(const Vec2& point, const Vec2& a, const Vec2& b) {
    const Vec2 segment = b - a;
    const float length2 = glm::dot(segment, segment);
    const float t = length2 > 0 ? std::clamp(glm::dot(point - a, segment) / length2, 0.0f, 1.0f) : 1;
    return glm::distance(point, a + t * segment);
}

bool SATUtil::isPolygonCircleOverlap(const Polygon& polygon, const Vec2& center, float radius) {
    bool isCenterInside = true;
    for (const Edge& edge : edgesOf(polygon)) {
        if (pointToSegmentDistance(center, edge.from, edge.to) < radius) return true;
        const Vec2 axis = normalizedOrZero(normalOf(edge.getDirection()));
        const auto [low, high] = project(polygon, axis);
        const float place = glm::dot(center, axis);
        if (place + radius < low || place - radius > high) return false;
        isCenterInside = isCenterInside && place >= low && place <= high;
    }
    return isCenterInside;
}

// Follows a ray from the point to the right. The point is inside if the ray crosses an odd number of edges.
bool SATUtil::isPointInPolygon(const Vec2& point, const Polygon& polygon) {
    bool isInside = false;
    for (const auto& [from, to] : edgesOf(polygon)) {
        const bool isLevelWithPoint = (from.y <= point.y && point.y < to.y) || (to.y <= point.y && point.y < from.y);
        if (isLevelWithPoint && point.x < from.x + (point.y - from.y) * (to.x - from.x) / (to.y - from.y)) {
            isInside = !isInside;
        }
    }
    return isInside;
}

bool SATUtil::isCircleInPolygon(const Vec2& center, float radius, const Polygon& polygon) {
    if (!isPointInPolygon(center, polygon)) return false;
    for (const Edge& edge : edgesOf(polygon)) {
        const Vec2 direction = edge.getDirection();
        const float area = std::abs(direction.y * center.x - direction.x * center.y + cross(edge.to, edge.from));
        if (area / glm::length(direction) < radius) return false;
    }
    return true;
}
