#pragma once

#include <vector>

namespace engine {

class Ref;

// Releases what was autoreleased in its scope. Pools nest; every thread has a stack of its own,
// with a first pool that is always there.
class AutoreleasePool {
public:
    AutoreleasePool();
    ~AutoreleasePool();
    AutoreleasePool(const AutoreleasePool&) = delete;
    AutoreleasePool& operator=(const AutoreleasePool&) = delete;

    // Empties this thread's innermost pool, also of what destructors autorelease meanwhile.
    static void drain();

private:
    friend class Ref;
    static void add(Ref* object);

    void release();

    std::vector<Ref*> objects;
    AutoreleasePool* outer;
};

}  // namespace engine
