#pragma once

#include <string>

#include "engine/base/Value.h"

namespace engine {

// Property lists: the tables of texts, sheets and settings that the assets hold as XML.
class Plist {
public:
    // Empty when the file is missing or broken, or when it holds a list instead of a map or the other way round.
    static Value::Map readMap(const std::string& name);
    static Value::List readList(const std::string& name);

    // Writes a map or a list; it reads back with the same values.
    static bool write(const Value& value, const std::string& path);
};

}  // namespace engine
