#pragma once

#include <string>

#include "engine/base/Value.h"

namespace engine {

// Property lists: the tables of texts, sheets and settings that the assets hold as XML.
class Plist {
public:
    // Empty when missing, broken or of the other kind.
    static Value::Map readMap(const std::string& name);
    static Value::List readList(const std::string& name);

    // Writes a map or a list; it reads back with the same values.
    static bool write(const Value& value, const std::string& path);
};

}  // namespace engine
