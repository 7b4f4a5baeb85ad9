#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

#include "engine/base/Map.h"
#include "engine/base/Random.h"
#include "framework/values/LMTypedReads.h"

namespace lumaro2d {

// The base of `LMDictionary` and `LMDictionaryInt`: reference-counted objects by key, none of them null. Loop over
// them with `for (const auto& [key, value] : *dict)`. Most dictionaries hold a dozen entries and are built once, so
// the entries are a vector sorted by key.
template <class Dictionary, class Key>
class LMKeyedValues : public LMTypedReads<Dictionary, const Key&, Dictionary> {
public:
    using Map = engine::Map<Key, engine::Ref*>;

    static Dictionary* create() { return engine::finishCreate(new Dictionary(), true); }
    static Dictionary* create(int64_t capacity) { return engine::finishCreate(new Dictionary(capacity), true); }
    static Dictionary* create(const Map& other) { return engine::finishCreate(new Dictionary(other), true); }

    // A copy that shares the values.
    static Dictionary* create(const Dictionary* other) { return engine::finishCreate(new Dictionary(other), true); }

    LMKeyedValues() = default;
    explicit LMKeyedValues(int64_t capacity) { if (capacity > 0) entries.reserve(capacity); }
    explicit LMKeyedValues(const Map& other) { set(other); }
    explicit LMKeyedValues(const Dictionary* other) { set(other); }
    ~LMKeyedValues() override { clear(); }
    LMKeyedValues(const LMKeyedValues&) = delete;
    LMKeyedValues& operator=(const LMKeyedValues&) = delete;

    int64_t count() const { return static_cast<int64_t>(entries.size()); }
    int64_t size() const { return count(); }
    bool empty() const { return entries.empty(); }

    // Replaces the key's value. A null object changes nothing.
    void setObjectForKey(engine::Ref* object, const Key& key) {
        if (!object) return;
        object->retain();
        const auto position = std::ranges::lower_bound(entries, key, {}, &Entry::first);
        if (position == entries.end() || position->first != key) entries.emplace(position, key, object);
        else std::exchange(position->second, object)->release();
    }
    void set(engine::Ref* object, const Key& key) { setObjectForKey(object, key); }
    void insert(engine::Ref* object, const Key& key) { setObjectForKey(object, key); }
    void set(const Map& other) { for (const auto& [key, object] : other) setObjectForKey(object, key); }
    void set(const Dictionary* other) {
        if (other) for (const auto& [key, object] : *other) setObjectForKey(object, key);
    }

    // Null when the key is missing. Reading never adds an entry.
    engine::Ref* objectForKey(const Key& key) const {
        const auto position = std::ranges::lower_bound(entries, key, {}, &Entry::first);
        return position == entries.end() || position->first != key ? nullptr : position->second;
    }
    engine::Ref* at(const Key& key) const { return objectForKey(key); }
    engine::Ref* operator[](const Key& key) const { return objectForKey(key); }
    bool contains(const Key& key) const { return objectForKey(key) != nullptr; }

    // Null when empty.
    engine::Ref* getRandomObject() const {
        return empty() ? nullptr : entries[engine::Random::between(0, static_cast<int>(count()) - 1)].second;
    }

    // An object leaves the dictionary before it is released, so its destructor may use the dictionary.
    void removeObjectForKey(const Key& key) {
        const auto position = std::ranges::lower_bound(entries, key, {}, &Entry::first);
        if (position == entries.end() || position->first != key) return;
        engine::Ref* removed = position->second;
        entries.erase(position);
        removed->release();
    }
    void remove(const Key& key) { removeObjectForKey(key); }
    void removeAllObjects() { for (const Entry& removed : std::exchange(entries, {})) removed.second->release(); }
    void clear() { removeAllObjects(); }

    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    using Entry = std::pair<Key, engine::Ref*>;

    std::vector<Entry> entries;
};

}  // namespace lumaro2d
