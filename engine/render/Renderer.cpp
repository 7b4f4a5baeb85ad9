#include "engine/render/Renderer.h"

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
        ProgramState::getShared(Program::create(ProgramCache::kWorldVertexText, kMaskText));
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

void setAttributes(const Vertex* first) {
    glEnableVertexAttribArray(0);
    glEnableVertexAttribArray(1);
    glEnableVertexAttribArray(2);
    glVertexAttribPointer(0, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), &first->position);
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, GL_TRUE, sizeof(Vertex), &first->color);
    glVertexAttribPointer(2, 2, GL_FLOAT, GL_FALSE, sizeof(Vertex), &first->texCoord);
}

// Straight from memory: whatever is drawn is new in every frame, so a buffer of the GL would be one copy more.
void drawElements(Texture* texture, ProgramState* state, Blend blend, const Mat4& modelView, const Vertex* vertices,
                  std::span<const uint16_t> indices) {
    if (target.maskState) state = target.maskState;
    Program* program = state->getProgram();
    program->use();
    state->apply();
    const int modelViewPlace = program->getUniform("u_modelView");      // one that knows none has both in one
    program->setUniform(modelViewPlace, modelView);
    program->setUniform(program->getUniform("u_projection"),
                        modelViewPlace < 0 ? target.projection * modelView : target.projection);
    program->setUniform(program->getUniform("u_texture"), 0);
    glActiveTexture(GL_TEXTURE0);
    texture->bind();
    setBlend(blend, texture->isPremultiplied());
    setAttributes(vertices);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices.size()), GL_UNSIGNED_SHORT, indices.data());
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
    copyVertices(added, vertices.add(added.size()), texture->isPremultiplied());
    uint16_t* into = indices.add(addedIndices.size()).data();
    for (const uint16_t index : addedIndices) *into++ = static_cast<uint16_t>(index + offset);
    item.indexCount += addedIndices.size();
}

void Renderer::addQuad(Texture* texture, ProgramState* state, Blend blend, const std::array<Vertex, 4>& corners) {
    if (!texture) texture = getWhite();
    if (!state) state = plainState;
    Item& item = getItemFor(texture, state, blend, corners.size());
    const auto first = static_cast<uint16_t>(vertices.size() - item.firstVertex);
    copyVertices(std::span<const Vertex, 4>(corners), vertices.add(4).first<4>(), texture->isPremultiplied());
    uint16_t* into = indices.add(6).data();
    for (const int corner : {0, 1, 2, 2, 1, 3}) *into++ = static_cast<uint16_t>(first + corner);
    item.indexCount += 6;
}

// The last one when it draws the same way and has room, else a new one.
Renderer::Item& Renderer::getItemFor(Texture* texture, ProgramState* state, Blend blend, size_t vertexCount) {
    if (!items.empty()) {
        Item& last = items.back();
        const bool hasRoom = vertices.size() + vertexCount - last.firstVertex <= kMaxVertices;
        if (hasRoom && last.texture == texture && last.state == state && last.blend == blend) return last;
    }
    Item& item = items.emplace_back();
    item.texture = texture;
    item.state = state;
    item.blend = blend;
    item.firstVertex = vertices.size();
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
    for (size_t i = 0; i < items.size(); ++i) {     // a command may queue more, which comes after all that is there
        if (items[i].command) {
            std::exchange(items[i].command, nullptr)();
        } else if (Window::getContextNumber()) {
            const Item& item = items[i];
            drawElements(item.texture, item.state, item.blend, Mat4(), vertices.data() + item.firstVertex,
                         {indices.data() + item.firstIndex, item.indexCount});
        }
    }
    items.clear();
    vertices.clear();
    indices.clear();
}

void Renderer::drawNow(Texture* texture, ProgramState* state, Blend blend, std::span<const Vertex> vertices,
                       std::span<const uint16_t> indices, const Mat4& modelView) {
    if (vertices.empty() || indices.empty() || !Window::getContextNumber()) return;
    static std::vector<Vertex> copied;
    copied.resize(vertices.size());
    if (!texture) texture = getWhite();
    if (!state) state = ProgramState::getShared(ProgramCache::get(ProgramCache::kSprite));
    copyVertices(vertices, std::span(copied), texture->isPremultiplied());
    drawElements(texture, state, blend, modelView, copied.data(), indices);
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
