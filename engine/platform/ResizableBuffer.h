#pragma once

#include <cstddef>

namespace engine {

// The memory that `Files::read` fills with a whole file. The caller implements it, and so decides where the bytes are.
class ResizableBuffer {
public:
    virtual ~ResizableBuffer() = default;
    virtual void resize(size_t size) = 0;
    virtual void* buffer() = 0;
};

}  // namespace engine
