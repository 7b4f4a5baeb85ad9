#pragma once

#include "engine/scene/Node.h"
#include "engine/sprites/Mesh.h"

namespace engine {

// A node that draws lines. Their ends are given in the node's own points.
class DrawNode : public Node {
public:
    explicit DrawNode(float lineWidth = 1);

    void drawLine(const Vec2& from, const Vec2& to, const Color4& color);
    void clear();

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    float lineWidth;
    Mesh mesh;
};

}  // namespace engine
