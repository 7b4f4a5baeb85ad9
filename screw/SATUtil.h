#pragma once

#include <vector>

#include "engine/base/Geometry.h"

// Whether polygons, circles and points meet. A polygon is the list of its corners; its edges join each to the next and
// the last to the first. Only `isPointInPolygon` takes polygons that aren't convex. Polygons that only touch count as
// meeting, a circle has to overlap.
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
