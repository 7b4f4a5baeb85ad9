#pragma once

#include <cstdint>

namespace engine {

class Texture;

// While it lives, drawing goes to a texture, which is cleared first and gets a stencil. Without graphics it does
// nothing.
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
