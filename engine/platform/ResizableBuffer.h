#pragma once

#include <cstddef>

namespace engine {

// Takes a whole file from `Files::read`, so that each reader decides where the bytes live.
class ResizableBuffer {
public:
    virtual ~ResizableBuffer() = default;
    virtual void resize(size_t size) = 0;
    virtual void* buffer() = 0;
};

}  // namespace engine
