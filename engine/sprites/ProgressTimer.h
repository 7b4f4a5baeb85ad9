#pragma once

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Mesh.h"
#include "engine/sprites/Sprite.h"

namespace engine {

class SpriteFrame;

// Shows a part of a picture, as bars and round gauges do. Size and anchor are the picture's.
class ProgressTimer : public Node {
public:
    enum class Kind { Bar, Radial };                // Bar fills from the left; Radial clockwise from the top

    // Null without a picture.
    static ProgressTimer* create(Sprite* picture, Kind kind);

    // 0 to 100; anything else counts as the nearer end.
    void setPercentage(float percentage);
    float getPercentage() const { return percentage; }

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    bool initWithPicture(Sprite* picture, Kind kind);

    void addBar(const SpriteFrame* frame);
    void addSector(const SpriteFrame* frame);
    void addPiece(const SpriteFrame* frame, const Vec2& a, const Vec2& b, const Vec2& c, const Vec2& d);

    RefPtr<Sprite> picture;
    Kind kind = Kind::Bar;
    float percentage = 0;
    Mesh mesh;
};

}  // namespace engine
