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
#include "engine/render/ScreenMap.h"
#include "engine/render/Texture.h"
#include "engine/render/Vertex.h"

namespace engine {

// Collects what a visited tree wants to draw and draws it as if in that order. Triangles of the same texture, state and
// blending become one draw call, when nothing that lies between them in the order touches them on the screen. So a
// state's program must leave the points where they are.
class Renderer {
public:
    // Runs in its turn, after all that was queued before it is drawn.
    void add(std::function<void()> command);

    // World points; copied into the frame's buffer at once. No texture: the plain colours. No state: the sprite program.
    void addTriangles(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                      std::span<const uint16_t> indices);

    // The same for one rectangle, of which most pictures are made: bottom left, bottom right, top left, top right.
    void addQuad(Texture* texture, ProgramState* state, Blend blend, const std::array<Vertex, 4>& corners);

    // Whether a rectangle of this size at the transform's origin can be seen.
    bool isOnScreen(const Mat4& transform, const Size& size) const;

    static bool isDrawingToTexture();

    // After a lost context, and in tests: a new context, in which textures upload themselves and programs link again.
    static void renewContext();

    // For the layer itself, from here on.
    Renderer();
    Renderer(const Renderer&) = delete;
    Renderer& operator=(const Renderer&) = delete;

    // Two corners, in world points.
    bool isOnScreen(const Vec2& low, const Vec2& high) const {
        return low.x < visible.origin.x + visible.size.width && high.x > visible.origin.x &&
               low.y < visible.origin.y + visible.size.height && high.y > visible.origin.y;
    }

    // What is queued between `beginMask` and `endMask` shows nothing itself: from then on, until `removeMask`,
    // drawing is cut to its shape, or to all but its shape when inverted. Masks nest. A threshold below 1 leaves
    // out texels whose alpha is not above it.
    void beginMask(bool inverted, float alphaThreshold);
    void endMask();
    void removeMask();

    // Draws and forgets all that is queued. Without graphics only the commands run.
    void draw();

    // One frame on the window: clears, visits, draws, shows. Nothing without graphics. The function finds out itself
    // what to visit, since a capture of the window calls it again.
    static void drawFrame(void (*visit)(Renderer*));

    // Draws to a picture made by `Texture::createTarget`, cleared before, whose bottom left corner is (0, 0).
    static void drawToTexture(Texture* target, const std::function<void(Renderer*)>& visit);

    // At once, for commands that draw with changing values; vertices in the points of the model-view matrix.
    static void drawNow(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                        std::span<const uint16_t> indices, const Mat4& modelView);

private:
    // Filled anew in every frame. Its elements stay, so that a frame like the one before it makes none.
    template <class T>
    class Buffer {
    public:
        // Room for so many more at the end.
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

    // Triangles that go in one call, or a command.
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

    std::vector<Item> items;                        // those behind the used ones keep their room for later frames
    size_t usedItems = 0;
    size_t firstOpen = 0;                           // those before it take nothing more
    ScreenMap map;
    size_t markedIndices = 0;                       // of the last item; all others are on the map
    Rect visible;
    ProgramState* plainState;                       // the sprite program's
};

}  // namespace engine
