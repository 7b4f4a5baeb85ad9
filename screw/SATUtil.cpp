#include "screw/SATUtil.h"

#include <algorithm>
#include <cmath>
#include <utility>

using namespace engine;

using Polygon = SATUtil::Polygon;

static float cross(const Vec2& a, const Vec2& b) { return a.x * b.y - a.y * b.x; }
static Vec2 normalOf(const Vec2& edge) { return {-edge.y, edge.x}; }

// Whether `test(from, to)` holds for every edge, in order; asks no further once it doesn't.
template <class Test>
static bool allEdges(const Polygon& polygon, Test test) {
    for (size_t i = 0; i < polygon.size(); ++i) {
        if (!test(polygon[i], polygon[(i + 1) % polygon.size()])) return false;
    }
    return true;
}

// The range that the polygon covers on an axis, in units of the axis.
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
    const auto isNotSeparating = [&](const Vec2& from, const Vec2& to) {
        return !isSeparatingAxis(normalOf(to - from), a, b);
    };
    return allEdges(a, isNotSeparating) && allEdges(b, isNotSeparating);
}

bool SATUtil::isPointInConvexPolygon(const Vec2& point, const Polygon& polygon) {
    return allEdges(polygon, [&](const Vec2& from, const Vec2& to) { return cross(to - from, point - from) >= 0; });
}

float SATUtil::pointToSegmentDistance(const Vec2& point, const Vec2& a, const Vec2& b) {
    const Vec2 segment = b - a;
    const float length2 = glm::dot(segment, segment);
    const float t = length2 > 0 ? std::clamp(glm::dot(point - a, segment) / length2, 0.0f, 1.0f) : 1;
    return glm::distance(point, a + t * segment);
}

bool SATUtil::isPolygonCircleOverlap(const Polygon& polygon, const Vec2& center, float radius) {
    for (size_t i = 0; i < polygon.size(); ++i) {
        const Vec2& from = polygon[i];
        const Vec2& to = polygon[(i + 1) % polygon.size()];
        if (pointToSegmentDistance(center, from, to) < radius) return true;

        const Vec2 axis = normalizedOrZero(normalOf(to - from));
        const auto [low, high] = project(polygon, axis);
        const float place = glm::dot(center, axis);
        if (place + radius < low || place - radius > high) return false;
    }
    return allEdges(polygon, [&](const Vec2& from, const Vec2& to) {
        const Vec2 axis = normalOf(to - from);
        const auto [low, high] = project(polygon, axis);
        const float place = glm::dot(center, axis);
        return place >= low && place <= high;
    });
}

// Counts the edges to one side of the point.
bool SATUtil::isPointInPolygon(const Vec2& point, const Polygon& polygon) {
    bool isInside = false;
    allEdges(polygon, [&](const Vec2& from, const Vec2& to) {
        const bool isLevelWithPoint = (from.y <= point.y && point.y < to.y) || (to.y <= point.y && point.y < from.y);
        if (isLevelWithPoint && point.x < from.x + (point.y - from.y) * (to.x - from.x) / (to.y - from.y)) {
            isInside = !isInside;
        }
        return true;
    });
    return isInside;
}

bool SATUtil::isCircleInPolygon(const Vec2& center, float radius, const Polygon& polygon) {
    if (!isPointInPolygon(center, polygon)) return false;
    return allEdges(polygon, [&](const Vec2& from, const Vec2& to) {
        const Vec2 edge = to - from;
        const float area = std::abs(edge.y * center.x - edge.x * center.y + to.x * from.y - to.y * from.x);
        return !(area / glm::length(edge) < radius);        // an edge without length limits nothing
    });
}
