#pragma once

#include <algorithm>
#include <utility>
#include <vector>

#include "engine/base/RefPtr.h"

namespace engine {

// A list of objects, such as `Vector<Node*>`. It holds a reference to each element; null elements are allowed. An
// element leaves the list before it is released, so its destructor may use the list.
template <class T>
class Vector {
public:
    using const_iterator = typename std::vector<T>::const_iterator;

    Vector() = default;
    Vector(const Vector& other) : elements(other.elements) {
        for (T object : elements) if (object) object->retain();
    }
    Vector(Vector&& other) noexcept : elements(std::exchange(other.elements, {})) {}
    ~Vector() { clear(); }
    Vector& operator=(Vector other) {
        elements.swap(other.elements);
        return *this;
    }

    void add(T object) { insert(size(), object); }

    // An index outside the list inserts at the nearer end.
    void insert(int index, T object) {
        if (object) object->retain();
        elements.insert(elements.begin() + std::clamp(index, 0, size()), object);
    }

    void set(int index, T object) {
        if (index < 0 || index >= size()) return;
        if (object) object->retain();
        T old = std::exchange(elements[index], object);
        if (old) old->release();
    }

    void removeAt(int index) {
        if (index < 0 || index >= size()) return;
        T old = elements[index];
        elements.erase(elements.begin() + index);
        if (old) old->release();
    }

    // Removes the first element that is this object.
    void remove(T object) { removeAt(indexOf(object)); }

    void swap(int first, int second) {
        if (std::min(first, second) < 0 || std::max(first, second) >= size()) return;
        std::swap(elements[first], elements[second]);
    }

    void reverse() { std::reverse(elements.begin(), elements.end()); }

    void clear() {
        std::vector<T> old;
        old.swap(elements);
        for (T object : old) if (object) object->release();
    }

    void reserve(int capacity) { if (capacity > 0) elements.reserve(capacity); }
    int size() const { return static_cast<int>(elements.size()); }
    bool empty() const { return elements.empty(); }

    // Null outside the list.
    T at(int index) const { return index < 0 || index >= size() ? nullptr : elements[index]; }

    // -1 when absent.
    int indexOf(T object) const {
        const auto found = std::find(elements.begin(), elements.end(), object);
        return found == elements.end() ? -1 : static_cast<int>(found - elements.begin());
    }

    bool contains(T object) const { return indexOf(object) >= 0; }

    const_iterator begin() const { return elements.begin(); }
    const_iterator end() const { return elements.end(); }

private:
    std::vector<T> elements;
};

}  // namespace engine
