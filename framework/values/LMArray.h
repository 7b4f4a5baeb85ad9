#pragma once

#include <concepts>
#include <cstdint>
#include <initializer_list>

#include "engine/base/Vector.h"
#include "framework/values/LMTypedReads.h"

namespace lumaro2d {

// A list of reference-counted objects, none of them null: `for (engine::Ref* value : *array)`. `remove`, `getIndex`
// and `contains` compare pointers, not values. An index outside the array is ignored or gives null.
class LMArray : public LMTypedReads<LMArray, int64_t, LMDictionary> {
public:
    using Vector = engine::Vector<engine::Ref*>;

    static LMArray* create();
    static LMArray* create(int64_t capacity);
    static LMArray* create(const Vector& other);
    static LMArray* create(const LMArray* other);               // a copy that shares the values

    // Holds these objects, up to the first null.
    template <std::convertible_to<engine::Ref*>... Rest>
    static LMArray* create(engine::Ref* first, Rest... rest) {
        return engine::finishCreate(new LMArray(std::initializer_list<engine::Ref*>{first, rest...}), true);
    }

    LMArray() = default;
    explicit LMArray(int64_t capacity);
    explicit LMArray(const Vector& other) { add(other); }
    explicit LMArray(const LMArray* other) { addObjectsFromArray(other); }
    explicit LMArray(std::initializer_list<engine::Ref*> objects);

    int64_t count() const { return elements.size(); }
    int64_t size() const { return elements.size(); }
    bool empty() const { return elements.empty(); }

    void add(engine::Ref* object) { if (object) elements.add(object); }
    void add(const Vector& objects);
    void addObjectsFromArray(const LMArray* other);
    void insert(int64_t index, engine::Ref* object);            // an index of `count` appends
    void replace(int64_t index, engine::Ref* object);
    void remove(engine::Ref* object) { elements.remove(object); }   // removes the first element that is this object
    void removeAtIndex(int64_t index);
    void removeLast() { removeAtIndex(count() - 1); }
    void clear() { elements.clear(); }

    void swap(int64_t i, int64_t j);
    void reverse() { elements.reverse(); }
    void randomSwapObjects();                                   // shuffles

    engine::Ref* objectAtIndex(int64_t index) const;
    engine::Ref* at(int64_t index) const { return objectAtIndex(index); }
    engine::Ref* operator[](int64_t index) const { return objectAtIndex(index); }
    int64_t getIndex(engine::Ref* object) const;                // -1 when absent
    bool contains(engine::Ref* object) const { return getIndex(object) >= 0; }
    engine::Ref* getRandomObject() const;

    auto begin() const { return elements.begin(); }
    auto end() const { return elements.end(); }

private:
    bool isInside(int64_t index) const { return index >= 0 && index < count(); }

    Vector elements;
};

}  // namespace lumaro2d
