#pragma once

#include <array>
#include <vector>

#include "engine/render/Vertex.h"

namespace engine {

class Node;
class Renderer;
class Texture;

// Rectangles and other four-cornered pieces that a node builds in its own points. They are drawn with the node's
// displayed colour and opacity, its blending and its program.
class Mesh {
public:
    // Adds a piece by its corners: bottom left, bottom right, top left, top right. A full mesh ignores it.
    void add(const std::array<Vertex, 4>& corners);
    void clear() { corners.clear(); }

    // Without a texture the plain colours are drawn.
    void draw(const Node* node, Renderer* renderer, Texture* texture, const Mat4& transform);

private:
    std::vector<Vertex> corners;
    std::vector<Vertex> worldCorners;   // kept to reuse its memory
};

}  // namespace engine
