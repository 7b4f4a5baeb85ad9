#pragma once

#include <cstdint>

namespace engine {

class Texture;

// While this object exists, everything is drawn to a texture instead of the window. The texture is cleared first and
// gets a stencil buffer. Without graphics the object does nothing.
class Framebuffer {
public:
    explicit Framebuffer(Texture* texture);
    ~Framebuffer();
    Framebuffer(const Framebuffer&) = delete;
    Framebuffer& operator=(const Framebuffer&) = delete;

private:
    uint32_t framebuffer = 0, stencil = 0;
    int outerFramebuffer = 0;
    int outerViewport[4] = {};
};

}  // namespace engine
