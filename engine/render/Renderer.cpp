#include "engine/render/Renderer.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

#include <GLES2/gl2.h>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/Window.h"
#include "engine/render/Framebuffer.h"
#include "engine/render/ProgramCache.h"

namespace engine {

namespace {
constexpr size_t kMaxVertices = 65536;              // as many as 16-bit indices can address
constexpr size_t kLookBack = 32;                    // how many of the latest draw calls new triangles may join

// The window or the texture that is drawn to now, with its masks.
struct Target {
    Mat4 projection;
    bool isTexture = false;
    int maskCount = 0;                              // each mask uses one bit of the stencil buffer
    ProgramState* maskState = nullptr;              // replaces all other states while a mask is drawn
};
Target target;

Mat4 getProjection(const Size& points) { return glm::ortho(0.0f, points.width, 0.0f, points.height); }

constexpr const char* kMaskSource = R"(
uniform sampler2D u_texture;
uniform float u_alphaThreshold;
varying vec4 v_color;
varying vec2 v_texCoord;
void main() {
    if (texture2D(u_texture, v_texCoord).a <= u_alphaThreshold) discard;
    gl_FragColor = v_color;
}
)";

ProgramState* getMaskState(float alphaThreshold) {
    static ProgramState* state =
        ProgramState::getShared(Program::create(ProgramCache::kLabelVertexSource, kMaskSource));
    state->set("u_alphaThreshold", alphaThreshold);
    return state;
}

// The white texture that plain colours are drawn with. Never destroyed: the GL may be gone when the process ends.
Texture* getWhiteTexture() {
    static auto& white = *new RefPtr<Texture>;
    if (!white) {
        const uint8_t pixel[] = {255, 255, 255, 255};
        white = Texture::create(1, 1);
        white->update(0, 0, 1, 1, pixel);
    }
    return white;
}

// The alpha channel has its own blend factors. With those of the colours the result would be too transparent, which
// shows in a texture that is drawn to and in a window that isn't opaque.
void setBlend(Blend blend, bool premultiplied) {
    const GLenum source = premultiplied ? GL_ONE : GL_SRC_ALPHA;
    const GLenum behind = blend == Blend::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
    glEnable(GL_BLEND);
    glBlendFuncSeparate(source, behind, GL_ONE, behind);
}

void setAttributes(const Vertex* first) {
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glEnableVertexAttribArray(2);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), &first->position);
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), &first->color);
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), &first->texCoord);
}

// Draws straight from memory: all vertices are new in every frame, so a vertex buffer would only be one more copy.
void drawElements(Texture* texture, ProgramState* state, Blend blend, const Mat4& modelView,
                  std::span<const Vertex> vertices, std::span<const uint16_t> indices) {
    if (target.maskState) state = target.maskState;
    Program* program = state->getProgram();
    program->use();
    state->apply();
    const int modelViewLocation = program->getUniform("u_modelView");   // if -1, u_projection gets the product of both
    program->setUniform(modelViewLocation, modelView);
    program->setUniform(program->getUniform("u_projection"),
                        modelViewLocation < 0 ? target.projection * modelView : target.projection);
    program->setUniform(program->getUniform("u_texture"), 0);
    glActiveTexture(GL_TEXTURE0);
    texture->bind();
    setBlend(blend, texture->isPremultiplied());
    setAttributes(vertices.data());
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices.size()), GL_UNSIGNED_SHORT, indices.data());
}

// The squares of the grid that the box around the points touches. There has to be at least one point.
template <class Points, class GetPosition>
ScreenGrid::Range findRange(const ScreenGrid& grid, const Points& points, GetPosition getPosition) {
    Vec2 low = getPosition(points[0]), high = low;
    for (const auto& point : points) {
        const Vec2 position = getPosition(point);
        low = glm::min(low, position);
        high = glm::max(high, position);
    }
    return grid.find(low, high);
}

template <size_t kCount>
void copyVertices(std::span<const Vertex, kCount> from, std::span<Vertex, kCount> into, bool premultiplied) {
    std::memcpy(static_cast<void*>(into.data()), from.data(), from.size_bytes());
    if (!premultiplied) return;
    for (Vertex& vertex : into) {
        Color4& color = vertex.color;
        color.r = color.r * color.a / 255;
        color.g = color.g * color.a / 255;
        color.b = color.b * color.a / 255;
    }
}

// Makes the GL draw only what lies in all current masks.
void applyMasks() {
    const GLuint bits = (1u << target.maskCount) - 1;
    if (bits) glEnable(GL_STENCIL_TEST);
    else glDisable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, bits, bits);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}
}  // namespace

Renderer::Renderer() : plainState(ProgramState::getShared(ProgramCache::get(ProgramCache::kSprite))) {
    if (const Window* window = Window::getCurrent()) begin(window->getVisibleRect());
}

void Renderer::begin(const Rect& shown) {
    visible = shown;
    grid.reset(shown.size);
}

void Renderer::add(std::function<void()> command) {
    if (!command) return;
    addItem().command = std::move(command);
    firstOpen = usedItems;
}

void Renderer::addTriangles(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> added,
                            std::span<const uint16_t> addedIndices) {
    if (added.empty() || added.size() > kMaxVertices || addedIndices.empty()) return;
    if (!texture) texture = getWhiteTexture();
    if (!state) state = plainState;

    Item& item = getItemFor(texture, state, blend, added);
    const size_t first = item.vertices.size();
    copyVertices(added, item.vertices.add(added.size()), texture->isPremultiplied());
    uint16_t* into = item.indices.add(addedIndices.size()).data();
    for (const uint16_t index : addedIndices) *into++ = static_cast<uint16_t>(first + index);
}

void Renderer::addQuad(Texture* texture, ProgramState* state, Blend blend, const std::array<Vertex, 4>& corners) {
    if (!texture) texture = getWhiteTexture();
    if (!state) state = plainState;
    Item& item = getItemFor(texture, state, blend, corners);
    const size_t first = item.vertices.size();
    copyVertices(std::span<const Vertex, 4>(corners), item.vertices.add(4).first<4>(), texture->isPremultiplied());
    uint16_t* into = item.indices.add(6).data();
    for (const int corner : {0, 1, 2, 2, 1, 3}) *into++ = static_cast<uint16_t>(first + corner);
}

Renderer::Item& Renderer::addItem() {
    if (usedItems == items.size()) items.emplace_back();
    markedIndices = 0;
    return items[usedItems++];
}

// Finds the item that new triangles are added to: the last one with the same texture, state and blending that has
// room. If something that is drawn after that item may overlap the new triangles, they get a new item.
Renderer::Item& Renderer::getItemFor(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> added) {
    const auto takes = [&](const Item& item) {
        return item.texture == texture && item.state == state && item.blend == blend &&
               item.vertices.size() + added.size() <= kMaxVertices;
    };
    if (usedItems > firstOpen) {
        if (takes(items[usedItems - 1])) return items[usedItems - 1];
        markLastItem();
        const ScreenGrid::Range range = findRange(grid, added, [](const Vertex& vertex) { return vertex.position; });
        const size_t first = std::max({firstOpen, grid.getLast(range), usedItems - std::min(usedItems, kLookBack)});
        for (size_t i = usedItems - 1; i > first; --i) {
            if (!takes(items[i - 1])) continue;
            grid.mark(range, i - 1);
            return items[i - 1];
        }
    }
    Item& item = addItem();
    item.texture = texture;
    item.state = state;
    item.blend = blend;
    return item;
}

// Marks the last item's triangles on the grid. Most new triangles join the last item and need no grid, so this is
// called only when some don't.
void Renderer::markLastItem() {
    constexpr size_t kQuad = 6;
    const Item& item = items[usedItems - 1];
    const std::span<const Vertex> vertices = item.vertices.get();
    for (std::span indices = item.indices.get().subspan(markedIndices); !indices.empty();) {
        const std::span quad = indices.first(std::min(kQuad, indices.size()));
        grid.mark(findRange(grid, quad, [&](uint16_t index) { return vertices[index].position; }), usedItems - 1);
        indices = indices.subspan(quad.size());
    }
    markedIndices = item.indices.size();
}

bool Renderer::isOnScreen(const Mat4& transform, const Size& size) const {
    const Vec2 origin(transform[3]), across(transform[0] * size.width), up(transform[1] * size.height);
    const Vec2 corners[] = {origin, origin + across, origin + up, origin + across + up};
    Vec2 low = origin, high = origin;
    for (const Vec2& corner : corners) {
        low = glm::min(low, corner);
        high = glm::max(high, corner);
    }
    return isOnScreen(low, high);
}

bool Renderer::isDrawingToTexture() { return target.isTexture; }

void Renderer::renewContext() {
    if (Window* window = Window::getCurrent()) window->renewContext();
    ProgramCache::reload();
}

void Renderer::beginMask(bool inverted, float alphaThreshold) {
    add([inverted, alphaThreshold] {
        const GLuint bit = 1u << target.maskCount++;
        if (alphaThreshold < 1) target.maskState = getMaskState(alphaThreshold);
        if (!Window::getContextNumber()) return;

        // Resets this mask's bit everywhere, since what is drawn later may lie in another scissor rectangle.
        glDisable(GL_SCISSOR_TEST);
        glStencilMask(bit);
        glClearStencil(inverted ? bit : 0);
        glClear(GL_STENCIL_BUFFER_BIT);
        Window* window = Window::getCurrent();
        window->setScissorEnabled(window->isScissorEnabled());

        glEnable(GL_STENCIL_TEST);
        glColorMask(GL_FALSE, GL_FALSE, GL_FALSE, GL_FALSE);
        glStencilFunc(GL_NEVER, inverted ? 0 : bit, bit);
        glStencilOp(GL_REPLACE, GL_KEEP, GL_KEEP);
    });
}

void Renderer::endMask() {
    add([] {
        target.maskState = nullptr;
        if (!Window::getContextNumber()) return;
        glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
        applyMasks();
    });
}

void Renderer::removeMask() {
    add([] {
        --target.maskCount;
        if (Window::getContextNumber()) applyMasks();
    });
}

void Renderer::draw() {
    firstOpen = usedItems;
    for (size_t i = 0; i < usedItems; ++i) {        // a command may queue more items, which are drawn last
        Item& item = items[i];
        if (item.command) {
            std::exchange(item.command, nullptr)();
        } else if (Window::getContextNumber()) {
            drawElements(item.texture, item.state, item.blend, Mat4(), item.vertices.get(), item.indices.get());
        }
    }
    for (Item& item : std::span(items).first(std::exchange(usedItems, 0))) {
        item.texture = nullptr;
        item.state = nullptr;
        item.vertices.clear();
        item.indices.clear();
    }
    firstOpen = 0;
}

void Renderer::drawNow(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                       std::span<const uint16_t> indices, const Mat4& modelView) {
    if (vertices.empty() || indices.empty() || !Window::getContextNumber()) return;
    static std::vector<Vertex> copied;
    copied.resize(vertices.size());
    if (!texture) texture = getWhiteTexture();
    if (!state) state = ProgramState::getShared(ProgramCache::get(ProgramCache::kSprite));
    copyVertices(vertices, std::span(copied), texture->isPremultiplied());
    drawElements(texture, state, blend, modelView, copied, indices);
}

void Renderer::drawFrame(void (*visit)(Renderer*)) {
    if (!Window::getContextNumber()) return;
    static void (*lastVisit)(Renderer*);
    lastVisit = visit;
    drawOnWindow(visit);
    Window::getCurrent()->present([] { drawOnWindow(lastVisit); });
}

void Renderer::drawOnWindow(void (*visit)(Renderer*)) {
    static Renderer& renderer = *new Renderer;      // kept, so that later frames reuse its memory
    Window* window = Window::getCurrent();
    renderer.begin(window->getVisibleRect());
    target = {getProjection(renderer.visible.size)};

    const Rect viewport = window->getViewport();
    glViewport(std::lround(viewport.origin.x), std::lround(viewport.origin.y), std::lround(viewport.size.width),
               std::lround(viewport.size.height));
    glDisable(GL_SCISSOR_TEST);
    glStencilMask(~0u);
    glClearStencil(0);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
    window->setScissor(window->getScissor());
    window->setScissorEnabled(window->isScissorEnabled());
    applyMasks();

    visit(&renderer);
    renderer.draw();
}

void Renderer::drawToTexture(Texture* texture, const std::function<void(Renderer*)>& visit) {
    Window* window = Window::getCurrent();
    if (!texture || !window) return;
    const bool outerScissorEnabled = window->isScissorEnabled();
    const Rect outerScissor = window->getScissor();
    window->setScissorEnabled(false);
    const Target outerTarget = std::exchange(target, {getProjection(texture->getSize()), true});
    {
        const Framebuffer framebuffer(texture);
        Renderer renderer;
        renderer.begin({{0, 0}, texture->getSize()});
        visit(&renderer);
        renderer.draw();
    }
    target = outerTarget;
    window->setScissor(outerScissor);
    window->setScissorEnabled(outerScissorEnabled);
    if (Window::getContextNumber()) applyMasks();
}

}  // namespace engine
