#pragma once

#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"

namespace lumaro2d {

// Calls `use` with every dictionary of an array, which may be null or hold other values too.
template <class Use>
void eachDictionary(const LMArray* array, Use use) {
    if (!array) return;
    for (engine::Ref* value : *array) {
        if (auto* dictionary = dynamic_cast<LMDictionary*>(value)) use(dictionary);
    }
}

template <class Use>
void eachDictionary(const LMDictionary* values, Use use) {
    if (!values) return;
    for (const auto& entry : *values) {
        if (auto* dictionary = dynamic_cast<LMDictionary*>(entry.second)) use(dictionary);
    }
}

}  // namespace lumaro2d
