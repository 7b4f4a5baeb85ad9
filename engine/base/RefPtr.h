#pragma once

#include <utility>

#include "engine/base/Ref.h"

namespace engine {

// Holds one reference; may be null.
template <class T>
class RefPtr {
public:
    RefPtr(T* object = nullptr) : object(object) { if (object) object->retain(); }
    RefPtr(const RefPtr& other) : RefPtr(other.object) {}
    RefPtr(RefPtr&& other) noexcept : object(std::exchange(other.object, nullptr)) {}
    ~RefPtr() { reset(nullptr); }

    RefPtr& operator=(const RefPtr& other) { return *this = other.object; }
    RefPtr& operator=(RefPtr&& other) noexcept {
        if (this != &other) reset(std::exchange(other.object, nullptr));
        return *this;
    }
    RefPtr& operator=(T* other) {
        if (other) other->retain();                 // before the release, since the old object may hold the new one
        reset(other);
        return *this;
    }

    // For an object that comes straight from `new`: takes over its first reference instead of adding one.
    static RefPtr adopt(T* created) {
        RefPtr pointer;
        pointer.object = created;
        return pointer;
    }

    T* get() const { return object; }
    T* operator->() const { return object; }
    operator T*() const { return object; }

private:
    void reset(T* next) {
        T* old = std::exchange(object, next);
        if (old) old->release();
    }

    T* object = nullptr;
};

// The last step of `create` functions: autoreleases the object, or destroys it and gives null when `init` has failed.
template <class T>
T* finishCreate(T* created, bool initialised) {
    if (!created) return nullptr;
    if (!initialised) {
        created->release();
        return nullptr;
    }
    created->autorelease();
    return created;
}

// Keeps an object alive until the end of the frame, for a function further up the call stack that still uses it after
// its owner has released it. Returns the object; null stays null.
template <class T>
T* keepForThisFrame(T* object) {
    if (!object) return nullptr;
    object->retain();
    object->autorelease();
    return object;
}

template <class T>
T* keepForThisFrame(const RefPtr<T>& object) {
    return keepForThisFrame(object.get());
}

template <class T, class... Args>
T* createRef(Args&&... args) {
    auto* created = new T();
    return finishCreate(created, created->init(std::forward<Args>(args)...));
}

}  // namespace engine
