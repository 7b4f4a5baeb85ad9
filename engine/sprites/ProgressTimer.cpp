#include "engine/sprites/ProgressTimer.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/sprites/SpriteFrame.h"

namespace engine {

namespace {

constexpr float kTurn = 2 * std::numbers::pi_v<float>;

// The point where a ray from `middle` meets the rectangle's border. The angle is clockwise from the top.
Vec2 getBorderPoint(const Rect& rect, const Vec2& middle, float angle) {
    const Vec2 direction(std::sin(angle), std::cos(angle));
    const Vec2 end = rect.origin + Vec2(rect.size.width, rect.size.height);
    const Vec2 border(direction.x > 0 ? end.x : rect.origin.x, direction.y > 0 ? end.y : rect.origin.y);
    const auto reach = [](float distance, float speed) { return speed == 0 ? INFINITY : distance / speed; };
    const Vec2 distance = border - middle;
    return middle + direction * std::min(reach(distance.x, direction.x), reach(distance.y, direction.y));
}

}  // namespace

ProgressTimer* ProgressTimer::create(Sprite* picture, Kind kind) {
    if (!picture) return nullptr;
    auto* timer = new ProgressTimer();
    return finishCreate(timer, timer->initWithPicture(picture, kind));
}

bool ProgressTimer::initWithPicture(Sprite* shown, Kind shownKind) {
    if (!Node::init()) return false;
    picture = shown;
    kind = shownKind;
    setAnchor(picture->getAnchor());
    setContentSize(picture->getContentSize());
    return true;
}

void ProgressTimer::setPercentage(float value) {
    percentage = value > 0 ? std::min(value, 100.0f) : 0;       // NaN, for example from 0 ÷ 0, counts as 0
}

void ProgressTimer::draw(Renderer* renderer, const Mat4& transform, uint32_t) {
    SpriteFrame* frame = picture->getSpriteFrame();
    if (!frame || percentage == 0) return;

    mesh.clear();
    if (kind == Kind::Bar) {
        addBar(frame);
    } else {
        addSector(frame);
    }
    mesh.draw(this, renderer, frame->getTexture(), transform);
}

void ProgressTimer::addBar(const SpriteFrame* frame) {
    const Rect shown = frame->getTrimmedRect();
    const Vec2 low = shown.origin;
    const Vec2 high(std::min(low.x + shown.size.width, frame->getOriginalSize().width * percentage / 100),
                    low.y + shown.size.height);
    if (high.x > low.x) addPiece(frame, low, {high.x, low.y}, {low.x, high.y}, high);
}

void ProgressTimer::addSector(const SpriteFrame* frame) {
    const Rect shown = frame->getTrimmedRect();
    const Size size = frame->getOriginalSize();
    const Vec2 low = shown.origin, high = low + Vec2(shown.size.width, shown.size.height);
    const Vec2 middle = glm::clamp(Vec2(size.width, size.height) / 2.0f, low, high);
    const float end = kTurn * percentage / 100;

    // Triangles from the middle to the border, clockwise from the top: one up to each corner that the sector contains,
    // then one up to the sector's end.
    Vec2 last(middle.x, high.y);
    for (const Vec2& corner : {high, Vec2(high.x, low.y), low, Vec2(low.x, high.y)}) {
        const Vec2 direction = corner - middle;
        const float angle = std::atan2(direction.x, direction.y);
        if ((angle < 0 ? angle + kTurn : angle) >= end) break;
        addPiece(frame, middle, last, middle, corner);
        last = corner;
    }
    addPiece(frame, middle, last, middle, getBorderPoint(shown, middle, end));
}

void ProgressTimer::addPiece(const SpriteFrame* frame, const Vec2& a, const Vec2& b, const Vec2& c, const Vec2& d) {
    mesh.add({{{a, frame->getTexCoord(a), {}},
               {b, frame->getTexCoord(b), {}},
               {c, frame->getTexCoord(c), {}},
               {d, frame->getTexCoord(d), {}}}});
}

}  // namespace engine
