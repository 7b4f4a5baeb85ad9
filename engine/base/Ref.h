#pragma once

namespace engine {

// The base of everything with a life of its own: a plain count of references, one at first.
// Objects may also stand on the stack or inside others; then nobody releases the first reference.
// An object is handed from thread to thread, never shared without a lock of its owner.
class Ref {
public:
    Ref() = default;
    Ref(const Ref&) {}                              // a copy starts with a count of its own
    Ref& operator=(const Ref&) { return *this; }    // and assignment keeps the target's
    virtual ~Ref() = default;

    void retain() { ++references; }

    // Destroys the object with its last reference.
    void release() {
        if (--references != 0) return;
        references = kDying;
        delete this;
    }

    // Released once, when this thread's innermost pool drains.
    void autorelease();

    // 0 while the destructor runs.
    int getUseCount() const { return references > 0 ? references : 0; }

private:
    // Far below 0, so that a destructor may hand out references to its own object without a second end.
    static constexpr int kDying = -(1 << 30);

    int references = 1;
};

}  // namespace engine
