#include "framework/values/LMArray.h"

#include <utility>

#include "engine/base/Random.h"
#include "framework/values/LMRandom.h"

namespace lumaro2d {

LMArray* LMArray::create() { return engine::finishCreate(new LMArray(), true); }
LMArray* LMArray::create(int64_t capacity) { return engine::finishCreate(new LMArray(capacity), true); }
LMArray* LMArray::create(const Vector& other) { return engine::finishCreate(new LMArray(other), true); }
LMArray* LMArray::create(const LMArray* other) { return engine::finishCreate(new LMArray(other), true); }

LMArray::LMArray(int64_t capacity) { elements.reserve(static_cast<int>(capacity)); }

LMArray::LMArray(std::initializer_list<engine::Ref*> objects) {
    for (engine::Ref* object : objects) {
        if (!object) return;
        add(object);
    }
}

void LMArray::add(const Vector& objects) {
    // `objects` may be the array's own list, which grows meanwhile.
    for (int i = 0, count = objects.size(); i < count; ++i) add(objects.at(i));
}

void LMArray::addObjectsFromArray(const LMArray* other) { if (other) add(other->elements); }

void LMArray::insert(int64_t index, engine::Ref* object) {
    if (object && (isInside(index) || index == count())) elements.insert(static_cast<int>(index), object);
}

void LMArray::replace(int64_t index, engine::Ref* object) {
    if (object && isInside(index)) elements.set(static_cast<int>(index), object);
}

void LMArray::removeAtIndex(int64_t index) { if (isInside(index)) elements.removeAt(static_cast<int>(index)); }

void LMArray::swap(int64_t i, int64_t j) {
    if (isInside(i) && isInside(j)) elements.swap(static_cast<int>(i), static_cast<int>(j));
}

void LMArray::randomSwapObjects() {
    Vector rest;
    std::swap(rest, elements);
    while (!rest.empty()) {
        const int picked = LMRandom::randomInt(rest.size() - 1);
        elements.add(rest.at(picked));
        rest.removeAt(picked);
    }
}

engine::Ref* LMArray::objectAtIndex(int64_t index) const {
    return isInside(index) ? elements.at(static_cast<int>(index)) : nullptr;
}

int64_t LMArray::getIndex(engine::Ref* object) const { return elements.indexOf(object); }

engine::Ref* LMArray::getRandomObject() const {
    return empty() ? nullptr : elements.at(engine::Random::between(0, elements.size() - 1));
}

}  // namespace lumaro2d
