#pragma once

#include <cstdint>
#include <iterator>

#include "engine/base/Map.h"
#include "engine/base/Random.h"
#include "framework/values/LMTypedReads.h"

namespace lumaro2d {

// What both dictionaries are: values by key, one reference each, never null. They are walked in an order that runs
// repeat: `for (const auto& [key, value] : *dictionary)`.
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
    explicit LMKeyedValues(int64_t) {}                          // the entries need no room ahead
    explicit LMKeyedValues(const Map& other) { set(other); }
    explicit LMKeyedValues(const Dictionary* other) { set(other); }

    int64_t count() const { return entries.size(); }
    int64_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    // Replaces what stood under the key; null changes nothing.
    void setObjectForKey(engine::Ref* object, const Key& key) { if (object) entries.set(key, object); }
    void set(engine::Ref* object, const Key& key) { setObjectForKey(object, key); }
    void insert(engine::Ref* object, const Key& key) { setObjectForKey(object, key); }
    void set(const Map& other) { for (const auto& [key, object] : other) setObjectForKey(object, key); }
    void set(const Dictionary* other) { if (other) set(other->entries); }

    // Null when missing; no read makes an entry.
    engine::Ref* objectForKey(const Key& key) const { return entries.at(key); }
    engine::Ref* at(const Key& key) const { return entries.at(key); }
    engine::Ref* operator[](const Key& key) const { return entries.at(key); }
    bool contains(const Key& key) const { return entries.contains(key); }

    // Null when empty.
    engine::Ref* getRandomObject() const {
        return empty() ? nullptr : std::next(begin(), engine::Random::between(0, entries.size() - 1))->second;
    }

    void removeObjectForKey(const Key& key) { entries.remove(key); }
    void remove(const Key& key) { entries.remove(key); }
    void removeAllObjects() { entries.clear(); }
    void clear() { entries.clear(); }

    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

private:
    Map entries;
};

}  // namespace lumaro2d
