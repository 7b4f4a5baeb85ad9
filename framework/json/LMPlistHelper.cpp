#include "framework/json/LMPlistHelper.h"

#include "engine/base/RefPtr.h"
#include "engine/platform/Files.h"
#include "engine/platform/Plist.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
LMArray* newArray(const engine::Value::List& list) {
    auto* array = new LMArray(static_cast<int64_t>(list.size()));
    for (const engine::Value& value : list) {
        array->add(engine::RefPtr<engine::Ref>::adopt(LMPlistHelper::newRefFromValue(value)));
    }
    return array;
}

const std::string& toName(const std::string& key) { return key; }
std::string toName(int key) { return std::to_string(key); }

template <class Map>
LMDictionary* newDictionary(const Map& map) {
    auto* dictionary = new LMDictionary();
    for (const auto& [key, value] : map) {
        const auto object = engine::RefPtr<engine::Ref>::adopt(LMPlistHelper::newRefFromValue(value));
        dictionary->setObjectForKey(object, toName(key));
    }
    return dictionary;
}

// `Kind::None` for what a plist can't hold.
engine::Value toValue(engine::Ref* object) {
    if (const auto* number = dynamic_cast<LMNumber*>(object)) return *LMPlistHelper::newValueFromLMNumber(number);
    if (const auto* string = dynamic_cast<LMString*>(object)) return string->getString();
    if (const auto* array = dynamic_cast<LMArray*>(object)) return *LMPlistHelper::newValueVectorFromLMArray(array);
    const auto* dictionary = dynamic_cast<LMDictionary*>(object);
    return dictionary ? *LMPlistHelper::newValueMapFromLMDictionary(dictionary) : engine::Value();
}

bool isNone(const engine::Value& value) { return value.getKind() == engine::Value::Kind::None; }
}  // namespace

LMDictionary* LMPlistHelper::newDictionaryWithPlist(const std::string& path) {
    return engine::Files::exists(path) ? newDictionary(engine::Plist::readMap(path)) : nullptr;
}

LMDictionary* LMPlistHelper::createDictionaryWithPlist(const std::string& path) {
    return engine::finishCreate(newDictionaryWithPlist(path), true);
}

LMArray* LMPlistHelper::newArrayWithPlist(const std::string& path) {
    return engine::Files::exists(path) ? newArray(engine::Plist::readList(path)) : nullptr;
}

LMArray* LMPlistHelper::createArrayWithPlist(const std::string& path) {
    return engine::finishCreate(newArrayWithPlist(path), true);
}

bool LMPlistHelper::writeDictionaryToFile(const LMDictionary* dictionary, const std::string& path) {
    const auto map = newValueMapFromLMDictionary(dictionary);
    return map && engine::Plist::write(*map, path);
}

bool LMPlistHelper::writeArrayToFile(const LMArray* array, const std::string& path) {
    const auto list = newValueVectorFromLMArray(array);
    return list && engine::Plist::write(*list, path);
}

engine::Ref* LMPlistHelper::newRefFromValue(const engine::Value& value) {
    switch (value.getKind()) {
        case engine::Value::Kind::None: return nullptr;
        case engine::Value::Kind::String: return new LMString(value.asString());
        case engine::Value::Kind::List: return newArray(value.asList());
        case engine::Value::Kind::Map: return newDictionary(value.asMap());
        case engine::Value::Kind::IntMap: return newDictionary(value.asIntMap());
        default: return new LMNumber(&value);
    }
}

std::unique_ptr<engine::Value> LMPlistHelper::newValueFromLMNumber(const LMNumber* number) {
    if (!number) return nullptr;
    switch (number->valueType()) {
        case LMNumberType::UInt:
        case LMNumberType::UInt64: return std::make_unique<engine::Value>(number->uintValue());
        case LMNumberType::Bool: return std::make_unique<engine::Value>(number->boolValue());
        case LMNumberType::Float: return std::make_unique<engine::Value>(number->floatValue());
        case LMNumberType::Double: return std::make_unique<engine::Value>(number->doubleValue());
        default: return std::make_unique<engine::Value>(number->intValue());
    }
}

std::unique_ptr<engine::Value::Map> LMPlistHelper::newValueMapFromLMDictionary(const LMDictionary* dictionary) {
    if (!dictionary) return nullptr;
    auto map = std::make_unique<engine::Value::Map>();
    for (const auto& [key, object] : *dictionary) {
        engine::Value value = toValue(object);
        if (!isNone(value)) map->emplace(key, std::move(value));
    }
    return map;
}

std::unique_ptr<engine::Value::List> LMPlistHelper::newValueVectorFromLMArray(const LMArray* array) {
    if (!array) return nullptr;
    auto list = std::make_unique<engine::Value::List>();
    for (engine::Ref* object : *array) {
        engine::Value value = toValue(object);
        if (!isNone(value)) list->push_back(std::move(value));
    }
    return list;
}

}  // namespace lumaro2d
