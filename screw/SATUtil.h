#pragma once

#include <vector>

#include "engine/base/Geometry.h"

// Tests whether polygons, circles and points overlap, by the separating axis theorem (SAT). A polygon is the list of
// its corners in order. It must be convex, except for `isPointInPolygon`. Two polygons that only touch count as
// overlapping; a polygon and a circle that only touch don't.
class SATUtil {
public:
    using Polygon = std::vector<engine::Vec2>;

    static bool isSeparatingAxis(const engine::Vec2& axis, const Polygon& a, const Polygon& b);
    static bool isConvexPolygonsIntersecting(const Polygon& a, const Polygon& b);
    static bool isPointInConvexPolygon(const engine::Vec2& point, const Polygon& polygon);      // corners counter-clockwise
    static float pointToSegmentDistance(const engine::Vec2& point, const engine::Vec2& a, const engine::Vec2& b);
    static bool isPolygonCircleOverlap(const Polygon& polygon, const engine::Vec2& center, float radius);
    static bool isPointInPolygon(const engine::Vec2& point, const Polygon& polygon);
    static bool isCircleInPolygon(const engine::Vec2& center, float radius, const Polygon& polygon);
};
