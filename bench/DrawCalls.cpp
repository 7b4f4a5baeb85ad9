#include "bench/DrawCalls.h"

#include <GLES2/gl2.h>
#include <dlfcn.h>

namespace {
int drawCalls = 0;
}

int countDrawCalls() { return drawCalls; }

// Stands before the GL's own function for the engine; SDL's renderer looks its functions up by itself.
void glDrawElements(GLenum mode, GLsizei count, GLenum type, const void* indices) {
    static const auto next = reinterpret_cast<decltype(&glDrawElements)>(dlsym(RTLD_NEXT, "glDrawElements"));
    ++drawCalls;
    next(mode, count, type, indices);
}
