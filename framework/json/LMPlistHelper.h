#pragma once

#include <memory>
#include <string>

#include "engine/base/Value.h"

namespace engine {
class Ref;
}

namespace lumaro2d {

class LMArray;
class LMDictionary;
class LMNumber;

// Property lists as the framework's containers, and back. What a plist can't hold is left out.
// `new…` functions return an object that the caller must release.
class LMPlistHelper {
public:
    // Null when there is no such file; empty when it is broken.
    static LMDictionary* newDictionaryWithPlist(const std::string& path);
    static LMDictionary* createDictionaryWithPlist(const std::string& path);
    static LMArray* newArrayWithPlist(const std::string& path);
    static LMArray* createArrayWithPlist(const std::string& path);

    static bool writeDictionaryToFile(const LMDictionary* dictionary, const std::string& path);
    static bool writeArrayToFile(const LMArray* array, const std::string& path);

    static engine::Ref* newRefFromValue(const engine::Value& value);

    // Null for null. 64-bit integers are cut to 32 bits, which is all that a plist holds.
    static std::unique_ptr<engine::Value> newValueFromLMNumber(const LMNumber* number);
    static std::unique_ptr<engine::Value::Map> newValueMapFromLMDictionary(const LMDictionary* dictionary);
    static std::unique_ptr<engine::Value::List> newValueVectorFromLMArray(const LMArray* array);
};

}  // namespace lumaro2d
