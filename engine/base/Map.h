#pragma once

#include <map>
#include <utility>

#include "engine/base/RefPtr.h"

namespace engine {

// Objects by key, such as `Map<int, Node*>`. It holds a reference to each. Loops go through them in the order of their
// keys. An object leaves the map before it is released, so its destructor may use the map.
template <class K, class T>
class Map {
public:
    using const_iterator = typename std::map<K, T>::const_iterator;

    Map() = default;
    Map(const Map& other) : entries(other.entries) {
        for (const auto& entry : entries) if (entry.second) entry.second->retain();
    }
    Map(Map&& other) noexcept : entries(std::exchange(other.entries, {})) {}
    ~Map() { clear(); }
    Map& operator=(Map other) {
        entries.swap(other.entries);
        return *this;
    }

    void set(const K& key, T object) {
        if (object) object->retain();
        T old = std::exchange(entries[key], object);
        if (old) old->release();
    }

    // Null when missing.
    T at(const K& key) const {
        const auto found = entries.find(key);
        return found == entries.end() ? nullptr : found->second;
    }

    bool contains(const K& key) const { return entries.count(key) > 0; }

    void remove(const K& key) {
        const auto found = entries.find(key);
        if (found == entries.end()) return;
        auto removed = entries.extract(found);
        if (removed.mapped()) removed.mapped()->release();
    }

    void clear() {
        std::map<K, T> old;
        old.swap(entries);
        for (const auto& entry : old) if (entry.second) entry.second->release();
    }

    int size() const { return static_cast<int>(entries.size()); }
    bool empty() const { return entries.empty(); }

    const_iterator begin() const { return entries.begin(); }
    const_iterator end() const { return entries.end(); }

private:
    std::map<K, T> entries;
};

}  // namespace engine
