#pragma once

#include <vector>

namespace engine {

class Ref;

// Holds autoreleased objects until it is drained or destroyed, then releases them. Pools nest: `Ref::autorelease` adds
// to the innermost pool of its thread. Every thread has a first pool, made when it is needed.
class AutoreleasePool {
public:
    AutoreleasePool();
    ~AutoreleasePool();
    AutoreleasePool(const AutoreleasePool&) = delete;
    AutoreleasePool& operator=(const AutoreleasePool&) = delete;

    // Releases the objects in this thread's innermost pool, and those that their destructors add to it.
    static void drain();

private:
    friend class Ref;
    static void add(Ref* object);

    void release();

    std::vector<Ref*> objects;
    AutoreleasePool* outer;
};

}  // namespace engine
