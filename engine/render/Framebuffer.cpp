#include "engine/render/Framebuffer.h"

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>

#include "engine/platform/Window.h"
#include "engine/render/Texture.h"

namespace engine {

Framebuffer::Framebuffer(Texture* texture) {
    if (!Window::getContextNumber()) return;
    const int width = texture->getPixelWidth(), height = texture->getPixelHeight();
    const uint32_t picture = texture->getHandle();
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &outerFramebuffer);
    glGetIntegerv(GL_VIEWPORT, outerViewport);

    glGenRenderbuffers(1, &stencil);
    glBindRenderbuffer(GL_RENDERBUFFER, stencil);
    glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH24_STENCIL8_OES, width, height);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, picture, 0);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, stencil);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_STENCIL_ATTACHMENT, GL_RENDERBUFFER, stencil);

    glViewport(0, 0, width, height);
    glStencilMask(~0u);
    glClearStencil(0);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

Framebuffer::~Framebuffer() {
    if (!framebuffer) return;
    glBindFramebuffer(GL_FRAMEBUFFER, outerFramebuffer);
    glViewport(outerViewport[0], outerViewport[1], outerViewport[2], outerViewport[3]);
    glDeleteFramebuffers(1, &framebuffer);
    glDeleteRenderbuffers(1, &stencil);
}

}  // namespace engine
