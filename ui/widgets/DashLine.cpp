#include "ui/widgets/DashLine.h"

#include <algorithm>
#include <cmath>

using namespace engine;

DashLine* DashLine::create(const Vec2& from, const Vec2& to, float width, float length, float stipple, float speed) {
    auto* line = new DashLine(width);
    return finishCreate(line, line->init(from, to, width, length, stipple, speed));
}

DashLine* DashLine::create(float width, float length, float stipple, float speed) {
    auto* line = new DashLine(width);
    return finishCreate(line, line->init(width, length, stipple, speed));
}

DashLine::DashLine(float width) : DrawNode(width), width(width) {}

bool DashLine::init(const Vec2& from, const Vec2& to, float lineWidth, float dash, float gap, float percent) {
    path = {from, to};
    return init(lineWidth, dash, gap, percent);
}

bool DashLine::init(float lineWidth, float dash, float gap, float percent) {
    width = lineWidth;
    length = dash;
    stipple = gap;
    speed = percent;
    return DrawNode::init();
}

void DashLine::addPath(const Vec2& point) { path.push_back(point); }

void DashLine::startAnimation() { setUpdateEnabled(true); }

void DashLine::stopAnimation() { setUpdateEnabled(false); }

void DashLine::update(float dt) {
    phase = std::fmod(phase + speed * dt, 100.0f);
    if (phase < 0) phase += 100;
    if (path.size() < 2) return;

    clear();
    const float period = length + stipple;
    if (period <= 0) return;
    float offset = phase * period / 100;                    // how far into a dash and its gap; goes on round corners
    for (size_t i = 0; i + 1 < path.size(); ++i) {
        const float distance = glm::distance(path[i], path[i + 1]);
        if (distance <= 0) return;
        const Vec2 direction = (path[i + 1] - path[i]) / distance;
        for (float covered = 0; covered < distance;) {
            const bool inDash = offset < length;
            const float left = (inDash ? length : period) - offset;
            const float step = std::min(left, distance - covered);
            if (inDash) {
                drawLine(path[i] + direction * covered, path[i] + direction * (covered + step), {255, 255, 255, 255});
            }
            covered += step;
            offset = step < left ? offset + step : inDash && stipple > 0 ? length : 0;
        }
    }
}
