#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <span>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Blend.h"
#include "engine/render/ProgramState.h"
#include "engine/render/ScreenGrid.h"
#include "engine/render/Texture.h"
#include "engine/render/Vertex.h"

namespace engine {

// Collects what the nodes of a tree draw, then draws it with few draw calls. Triangles with the same texture, state
// and blending go into one call, unless something between them in the drawing order overlaps them on the screen. So
// the result looks as if all was drawn in order. The renderer finds overlaps by the vertices' positions; therefore a
// state's program must not move them.
class Renderer {
public:
    // Queues a function, which runs when all that was queued before it has been drawn.
    void add(std::function<void()> command);

    // Vertices in world points, which are copied at once. Without a texture the plain colours are drawn; without a
    // state the sprite program draws.
    void addTriangles(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                      std::span<const uint16_t> indices);

    // The same for a single rectangle. Its corners are bottom left, bottom right, top left, top right.
    void addQuad(Texture* texture, ProgramState* state, Blend blend, const std::array<Vertex, 4>& corners);

    // Whether any part of the rectangle from (0, 0) to `size`, transformed to world points, can be seen.
    bool isOnScreen(const Mat4& transform, const Size& size) const;

    static bool isDrawingToTexture();

    // For a lost GL context and for tests: makes a new one, in which textures upload themselves and programs link
    // again.
    static void renewContext();

    // From here on for the engine's own use.
    Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    // Whether any part of the rectangle between two corners, in world points, can be seen.
    bool isOnScreen(const Vec2& low, const Vec2& high) const {
        return low.x < visible.origin.x + visible.size.width && high.x > visible.origin.x &&
               low.y < visible.origin.y + visible.size.height && high.y > visible.origin.y;
    }

    // What is queued between `beginMask` and `endMask` isn't shown; it forms the mask. What is queued after that,
    // until `removeMask`, is drawn only inside the mask, or only outside when it is inverted. Masks nest. With a
    // threshold below 1, texels whose alpha isn't above it don't belong to the mask.
    void beginMask(bool inverted, float alphaThreshold);
    void endMask();
    void removeMask();

    // Draws and forgets all that is queued. Without graphics only the queued functions run.
    void draw();

    // Draws one frame in the window: clears it, lets `visit` fill the queue, draws that and shows the result. Does
    // nothing without graphics. `Window::capture` calls `visit` again later. Therefore it is a plain function, without
    // captured values that could be gone by then.
    static void drawFrame(void (*visit)(Renderer*));

    // Clears a texture made by `Texture::createTarget` and draws to it. Its bottom left corner is (0, 0).
    static void drawToTexture(Texture* target, const std::function<void(Renderer*)>& visit);

    // Draws at once instead of queueing. For queued functions that draw several times and change uniforms in between.
    // `modelView` turns the vertices' points into world points.
    static void drawNow(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                        std::span<const uint16_t> indices, const Mat4& modelView);

private:
    // A list that is filled anew in every frame. It keeps its elements, so that later frames need no new memory.
    template <class T>
    class Buffer {
    public:
        // Makes room for this many more elements at the end.
        std::span<T> add(size_t count) {
            used += count;
            if (used > elements.size()) elements.resize(2 * used);
            return std::span(elements).subspan(used - count, count);
        }
        void clear() { used = 0; }
        size_t size() const { return used; }
        std::span<const T> get() const { return std::span(elements).first(used); }

    private:
        std::vector<T> elements;
        size_t used = 0;
    };

    // The triangles of one draw call, or a queued function.
    struct Item {
        RefPtr<Texture> texture;
        RefPtr<ProgramState> state;
        Blend blend = Blend::Normal;
        Buffer<Vertex> vertices;
        Buffer<uint16_t> indices;
        std::function<void()> command;
    };

    Item& addItem();
    Item& getItemFor(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> added);
    void markLastItem();
    void begin(const Rect& shown);
    static void drawOnWindow(void (*visit)(Renderer*));

    std::vector<Item> items;                        // unused ones keep their memory for later frames
    size_t usedItems = 0;
    size_t firstOpen = 0;                           // earlier items take no more triangles
    ScreenGrid grid;
    size_t markedIndices = 0;                       // how many of the last item's indices are on `grid`
    Rect visible;
    ProgramState* plainState;                       // the sprite program, for triangles without a state
};

}  // namespace engine
