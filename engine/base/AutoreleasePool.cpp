#include "engine/base/AutoreleasePool.h"

#include "engine/base/Ref.h"

namespace engine {

namespace {
thread_local AutoreleasePool* innermost = nullptr;

// The thread's outermost pool. It is made for the first object that is autoreleased outside any other pool, and
// releases its objects when the thread ends.
AutoreleasePool& firstPool() {
    thread_local AutoreleasePool pool;
    return pool;
}
}  // namespace

AutoreleasePool::AutoreleasePool() : outer(innermost) { innermost = this; }

AutoreleasePool::~AutoreleasePool() {
    release();
    innermost = outer;
}

void AutoreleasePool::drain() {
    if (innermost) innermost->release();
}

void AutoreleasePool::add(Ref* object) {
    if (!innermost) firstPool();
    innermost->objects.push_back(object);
}

void AutoreleasePool::release() {
    // Emptied batch by batch, since destructors may autorelease further objects.
    while (!objects.empty()) {
        std::vector<Ref*> batch;
        batch.swap(objects);
        for (Ref* object : batch) object->release();
    }
}

void Ref::autorelease() { AutoreleasePool::add(this); }

}  // namespace engine
