#pragma once

#include <initializer_list>
#include <stdexcept>
#include <string>

#include "framework/values/LMEachDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace content {

// An entry of a dictionary. With a null `value` it is left out.
struct Field {
    Field(std::string key, engine::Ref* value) : key(std::move(key)), value(value) {}
    Field(std::string key, lumaro2d::LMNumberValue auto number)
        : Field(std::move(key), static_cast<engine::Ref*>(lumaro2d::LMNumber::create(number))) {}
    Field(std::string key, const std::string& text)
        : Field(std::move(key), static_cast<engine::Ref*>(lumaro2d::LMString::create(text))) {}

    std::string key;
    engine::Ref* value;
};

inline lumaro2d::LMDictionary* createRecord(std::initializer_list<Field> fields) {
    auto* record = lumaro2d::LMDictionary::create();
    for (const Field& field : fields) record->set(field.value, field.key);
    return record;
}

// The text of an entry; empty without one.
inline std::string readText(const lumaro2d::LMDictionary* from, const std::string& key) {
    const auto* text = from->tryToGetStringValue(key);
    return text ? text->getString() : "";
}

// These throw std::runtime_error when there is no such entry.
inline lumaro2d::LMArray* needArray(const lumaro2d::LMDictionary* from, const std::string& key) {
    if (auto* array = from->tryToGetArrayValue(key)) return array;
    throw std::runtime_error("no list \"" + key + "\"");
}

inline lumaro2d::LMDictionary* needDictionary(const lumaro2d::LMDictionary* from, const std::string& key) {
    if (auto* dictionary = from->tryToGetDictionaryValue(key)) return dictionary;
    throw std::runtime_error("no entry \"" + key + "\"");
}

// Calls `use` with every text of an array.
template <class Use>
void eachText(const lumaro2d::LMArray* texts, Use use) {
    for (engine::Ref* element : *texts) {
        if (const auto* text = dynamic_cast<lumaro2d::LMString*>(element)) use(text->getString());
    }
}

}  // namespace content
