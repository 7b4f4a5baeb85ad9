#include "engine/render/Renderer.h"

#include <cmath>
#include <cstddef>
#include <utility>

#include <GLES2/gl2.h>
#include <glm/gtc/matrix_transform.hpp>

#include "engine/platform/Window.h"
#include "engine/render/Framebuffer.h"
#include "engine/render/ProgramCache.h"

namespace engine {

namespace {
constexpr size_t kMaxVertices = 65536;              // that a 16 bit index can name

// Where drawing goes now, and what it is cut to.
struct Target {
    Mat4 projection;
    bool isTexture = false;
    int maskCount = 0;                              // each has a bit of the stencil
    ProgramState* maskState = nullptr;              // draws in place of all others while a mask is made
};
Target target;

Mat4 getProjection(const Size& points) { return glm::ortho(0.0f, points.width, 0.0f, points.height); }

constexpr const char* kMaskText = R"(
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
        ProgramState::getShared(Program::create(ProgramCache::kLocalVertexText, kMaskText));
    state->set("u_alphaThreshold", alphaThreshold);
    return state;
}

// What plain colours are drawn with. Never destroyed: the GL may be gone when the process ends.
Texture* getWhite() {
    static auto& white = *new RefPtr<Texture>;
    if (!white) {
        const uint8_t pixel[] = {255, 255, 255, 255};
        white = Texture::create(1, 1);
        white->update(0, 0, 1, 1, pixel);
    }
    return white;
}

// In a texture that is drawn to, and on a window that others can look through, alpha adds up by itself.
void setBlend(Blend blend, bool premultiplied) {
    const GLenum source = premultiplied ? GL_ONE : GL_SRC_ALPHA;
    const GLenum behind = blend == Blend::Additive ? GL_ONE : GL_ONE_MINUS_SRC_ALPHA;
    glEnable(GL_BLEND);
    glBlendFuncSeparate(source, behind, GL_ONE, behind);
}

// The GL takes places in a bound buffer and places in memory through the same argument.
const void* toPointer(uintptr_t place) { return reinterpret_cast<const void*>(place); }

void setAttributes(uintptr_t first) {
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glEnableVertexAttribArray(2);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), toPointer(first + offsetof(Vertex, position)));
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), toPointer(first + offsetof(Vertex, color)));
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), toPointer(first + offsetof(Vertex, texCoord)));
}

// Vertices and indices lie in the bound buffers, or in memory when none are bound.
void drawElements(Texture* texture, ProgramState* state, Blend blend, const Mat4& modelView, uintptr_t vertices,
                  uintptr_t indices, size_t indexCount) {
    if (target.maskState) state = target.maskState;
    Program* program = state->getProgram();
    program->use();
    state->apply();
    program->setUniform(program->getUniform("u_projection"), target.projection);
    program->setUniform(program->getUniform("u_modelView"), modelView);
    program->setUniform(program->getUniform("u_texture"), 0);
    glActiveTexture(GL_TEXTURE0);
    texture->bind();
    setBlend(blend, texture->isPremultiplied());
    setAttributes(vertices);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indexCount), GL_UNSIGNED_SHORT, toPointer(indices));
}

void appendVertices(std::vector<Vertex>& list, std::span<const Vertex> added, bool premultiplied) {
    const size_t first = list.size();
    list.insert(list.end(), added.begin(), added.end());
    if (!premultiplied) return;
    for (size_t i = first; i < list.size(); ++i) {
        Color4& color = list[i].color;
        color.r = color.r * color.a / 255;
        color.g = color.g * color.a / 255;
        color.b = color.b * color.a / 255;
    }
}

// Cuts to everything that lies in all masks.
void applyMasks() {
    const GLuint bits = (1u << target.maskCount) - 1;
    if (bits) glEnable(GL_STENCIL_TEST);
    else glDisable(GL_STENCIL_TEST);
    glStencilFunc(GL_EQUAL, bits, bits);
    glStencilOp(GL_KEEP, GL_KEEP, GL_KEEP);
}
}  // namespace

Renderer::Renderer() : plainState(ProgramState::getShared(ProgramCache::get(ProgramCache::kSprite))) {
    if (const Window* window = Window::getCurrent()) visible = window->getVisibleRect();
}

Renderer::~Renderer() {
    if (contextNumber && contextNumber == Window::getContextNumber()) glDeleteBuffers(2, buffers);
}

void Renderer::add(std::function<void()> command) {
    if (!command) return;
    items.emplace_back().command = std::move(command);
}

void Renderer::addTriangles(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> added,
                            std::span<const uint16_t> addedIndices) {
    if (added.empty() || added.size() > kMaxVertices || addedIndices.empty()) return;
    if (!texture) texture = getWhite();
    if (!state) state = plainState;

    Item& item = getItemFor(texture, state, blend, added.size());
    const size_t offset = vertices.size() - item.firstVertex;
    appendVertices(vertices, added, texture->isPremultiplied());
    for (const uint16_t index : addedIndices) indices.push_back(static_cast<uint16_t>(index + offset));
    item.indexCount += addedIndices.size();
}

// The last one when it draws the same way and has room, else a new one.
Renderer::Item& Renderer::getItemFor(Texture* texture, ProgramState* state, Blend blend, size_t vertexCount) {
    size_t firstVertex = 0;
    if (!items.empty()) {
        Item& last = items.back();
        const bool fits = vertices.size() + vertexCount - last.firstVertex <= kMaxVertices;
        if (fits && last.texture == texture && last.state == state && last.blend == blend) return last;
        firstVertex = fits ? last.firstVertex : vertices.size();
    }
    Item& item = items.emplace_back();
    item.texture = texture;
    item.state = state;
    item.blend = blend;
    item.firstVertex = firstVertex;
    item.firstIndex = indices.size();
    return item;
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

        // The whole picture, since what is drawn later may lie in another scissor rectangle.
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
    size_t uploaded = 0;
    for (size_t i = 0; i < items.size(); ++i) {     // a command may queue more, which comes after all that is there
        if (items[i].command) {
            std::exchange(items[i].command, nullptr)();
        } else if (Window::getContextNumber()) {
            if (std::exchange(uploaded, vertices.size()) != vertices.size()) upload();
            drawItem(items[i]);
        }
    }
    items.clear();
    vertices.clear();
    indices.clear();
}

void Renderer::upload() {
    if (contextNumber != Window::getContextNumber()) glGenBuffers(2, buffers);
    contextNumber = Window::getContextNumber();
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, vertices.size() * sizeof(Vertex), vertices.data(), GL_STREAM_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, indices.size() * sizeof(uint16_t), indices.data(), GL_STREAM_DRAW);
}

void Renderer::drawItem(const Item& item) const {
    glBindBuffer(GL_ARRAY_BUFFER, buffers[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[1]);
    drawElements(item.texture, item.state, item.blend, Mat4(), item.firstVertex * sizeof(Vertex),
                 item.firstIndex * sizeof(uint16_t), item.indexCount);
}

void Renderer::drawNow(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                       std::span<const uint16_t> indices, const Mat4& modelView) {
    if (vertices.empty() || indices.empty() || !Window::getContextNumber()) return;
    static std::vector<Vertex> copied;
    copied.clear();
    if (!texture) texture = getWhite();
    if (!state) state = ProgramState::getShared(ProgramCache::get(ProgramCache::kSprite));
    appendVertices(copied, vertices, texture->isPremultiplied());

    glBindBuffer(GL_ARRAY_BUFFER, 0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, 0);
    drawElements(texture, state, blend, modelView, reinterpret_cast<uintptr_t>(copied.data()),
                 reinterpret_cast<uintptr_t>(indices.data()), indices.size());
}

void Renderer::drawFrame(void (*visit)(Renderer*)) {
    if (!Window::getContextNumber()) return;
    static void (*lastVisit)(Renderer*);
    lastVisit = visit;
    drawOnWindow(visit);
    Window::getCurrent()->present([] { drawOnWindow(lastVisit); });
}

void Renderer::drawOnWindow(void (*visit)(Renderer*)) {
    static Renderer& renderer = *new Renderer;      // its lists keep their room from frame to frame
    Window* window = Window::getCurrent();
    renderer.visible = window->getVisibleRect();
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
        renderer.visible = {{0, 0}, texture->getSize()};
        visit(&renderer);
        renderer.draw();
    }
    target = outerTarget;
    window->setScissor(outerScissor);
    window->setScissorEnabled(outerScissorEnabled);
    if (Window::getContextNumber()) applyMasks();
}

}  // namespace engine
