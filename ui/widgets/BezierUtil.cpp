#include "ui/widgets/BezierUtil.h"

using namespace engine;

float BezierUtil::getBezierLength(const Vec2& p0, const Vec2& p1, const Vec2& p2, const Vec2& p3) {
    constexpr int kChords = 200;
    float length = 0;
    Vec2 last = p0;
    for (int i = 1; i <= kChords; ++i) {
        const float t = static_cast<float>(i) / kChords;
        const Vec2 next(getBezierCubicN(t, p0.x, p1.x, p2.x, p3.x), getBezierCubicN(t, p0.y, p1.y, p2.y, p3.y));
        length += glm::distance(last, next);
        last = next;
    }
    return length;
}

float BezierUtil::getBezierCubicN(float t, float a, float b, float c, float d) {
    const float rest = 1 - t;
    return a * rest * rest * rest + 3 * b * t * rest * rest + 3 * c * t * t * rest + d * t * t * t;
}
