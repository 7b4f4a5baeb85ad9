#pragma once

namespace engine {

// The base of all reference-counted objects. A new object has one reference. The count isn't atomic: an object may
// pass from thread to thread, but threads that share it need a lock.
// An object may also be a local variable or a member. Then nobody releases its first reference.
class Ref {
public:
    Ref() = default;
    Ref(const Ref&) {}                              // a copy starts with a count of its own
    Ref& operator=(const Ref&) { return *this; }    // assignment keeps the target's own count
    virtual ~Ref() = default;

    void retain() { ++references; }

    // Destroys the object with its last reference.
    void release() {
        if (--references != 0) return;
        references = kDying;
        delete this;
    }

    // Releases the object when this thread's innermost `AutoreleasePool` drains, usually at the end of the frame.
    void autorelease();

    // 0 while the destructor runs.
    int getUseCount() const { return references > 0 ? references : 0; }

private:
    // The count while the destructor runs. It is far below 0, so that references taken and released in there can't
    // destroy the object a second time.
    static constexpr int kDying = -(1 << 30);

    int references = 1;
};

}  // namespace engine
