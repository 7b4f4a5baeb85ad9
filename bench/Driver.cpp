#include "bench/Driver.h"

#include <GLES2/gl2.h>
#include <dlfcn.h>

namespace {
int drawCalls = 0;
bool isSilent = false;

template <class Function>
Function* findNext(const char* name) {
    return reinterpret_cast<Function*>(dlsym(RTLD_NEXT, name));
}
}  // namespace

int countDrawCalls() { return drawCalls; }

void silenceDriver() { isSilent = true; }

// The engine calls these instead of the GL's own functions; SDL's renderer looks its functions up by itself.

void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* indices) {
    static const auto next = findNext<decltype(glDrawElements)>("glDrawElements");
    ++drawCalls;
    if (!isSilent) next(mode, count, type, indices);
}

void glClear(GLbitfield mask) {
    static const auto next = findNext<decltype(glClear)>("glClear");
    if (!isSilent) next(mask);
}

void glTexImage2D(GLenum target, GLint level, GLint format, GLsizei width, GLsizei height, GLint border, GLenum source,
                  GLenum type, const void* pixels) {
    static const auto next = findNext<decltype(glTexImage2D)>("glTexImage2D");
    if (!isSilent) next(target, level, format, width, height, border, source, type, pixels);
}

void glTexSubImage2D(GLenum target, GLint level, GLint x, GLint y, GLsizei width, GLsizei height, GLenum format,
                     GLenum type, const void* pixels) {
    static const auto next = findNext<decltype(glTexSubImage2D)>("glTexSubImage2D");
    if (!isSilent) next(target, level, x, y, width, height, format, type, pixels);
}

void glFinish() {
    static const auto next = findNext<decltype(glFinish)>("glFinish");
    if (!isSilent) next();
}
