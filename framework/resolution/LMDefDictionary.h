#pragma once

#include <string>

#include "framework/resolution/LMResolution.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

// Calls `set` for each definition (`LMDefinitionType`) that the dictionary has a value for, the smallest first, with
// the value's key and the definition. The dictionary may be null.
template <class Set>
void forEachDefinition(const LMDictionary* dictionary, Set set) {
    const std::pair<const char*, LMDefinitionType> keys[] = {
        {"D480P", LMDefinitionType::D480P}, {"D720P", LMDefinitionType::D720P},
        {"D1080P", LMDefinitionType::D1080P}, {"D1620P", LMDefinitionType::D1620P},
    };
    if (!dictionary) return;
    for (const auto& [key, definition] : keys) if (dictionary->contains(key)) set(key, definition);
}

// The same, with the value as a text in place of its key.
template <class Set>
void forEachDefinitionText(const LMDictionary* dictionary, Set set) {
    forEachDefinition(dictionary, [&](const char* key, LMDefinitionType definition) {
        const LMString* text = dictionary->tryToGetStringValue(key);
        set(text ? text->getString() : std::string(), definition);
    });
}

}  // namespace lumaro2d
