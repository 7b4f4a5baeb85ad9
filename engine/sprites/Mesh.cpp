#include "engine/sprites/Mesh.h"

#include "engine/render/Renderer.h"
#include "engine/scene/Node.h"

namespace engine {

namespace {

constexpr size_t kMaxPieces = 65536 / 4;            // as many as 16-bit indices can address

// The indices for two triangles a piece. The list keeps the longest length that was ever needed.
std::span<const uint16_t> getIndices(size_t pieces) {
    static std::vector<uint16_t> indices;
    for (size_t piece = indices.size() / 6; piece < pieces; ++piece) {
        for (size_t corner : {0, 1, 2, 2, 1, 3}) indices.push_back(static_cast<uint16_t>(piece * 4 + corner));
    }
    return std::span(indices).first(pieces * 6);
}

uint8_t product(uint8_t a, uint8_t b) { return static_cast<uint8_t>((a * b + 127) / 255); }

}  // namespace

void Mesh::add(const std::array<Vertex, 4>& piece) {
    if (corners.size() / 4 < kMaxPieces) corners.insert(corners.end(), piece.begin(), piece.end());
}

void Mesh::draw(const Node* node, Renderer* renderer, Texture* texture, const Mat4& transform) {
    if (corners.empty()) return;
    const Color3 color = node->getDisplayedColor();
    const uint8_t opacity = node->getDisplayedOpacity();

    worldCorners = corners;
    for (Vertex& corner : worldCorners) {
        corner.position = Vec2(transform * Vec4(corner.position, 0, 1));
        corner.color = {product(corner.color.r, color.r), product(corner.color.g, color.g),
                        product(corner.color.b, color.b), product(corner.color.a, opacity)};
    }
    renderer->addTriangles(texture, node->getProgramState(), node->getBlend(), worldCorners,
                           getIndices(worldCorners.size() / 4));
}

}  // namespace engine
