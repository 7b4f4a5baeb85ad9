#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>
#include <vector>

namespace engine {

// One value of a plist (property list). Numbers, bools and texts convert into one another; a text gives the number
// that it begins with. A list or a map gives 0.
class Value {
public:
    enum class Kind { None, Byte, Int, UInt, Float, Double, Bool, String, List, Map, IntMap };
    using List = std::vector<Value>;
    using Map = std::map<std::string, Value>;
    using IntMap = std::map<int, Value>;

    Value() = default;
    Value(uint8_t value) : content(value) {}
    Value(int value) : content(value) {}
    Value(uint32_t value) : content(value) {}
    Value(float value) : content(value) {}
    Value(double value) : content(value) {}
    Value(bool value) : content(value) {}
    Value(std::string value) : content(std::move(value)) {}
    Value(const char* text) : content(std::string(text ? text : "")) {}     // otherwise a literal would become a Bool
    Value(List value) : content(std::move(value)) {}
    Value(Map value) : content(std::move(value)) {}
    Value(IntMap value) : content(std::move(value)) {}

    Kind getKind() const { return static_cast<Kind>(content.index()); }

    // A number beyond the range of an integer type gives the nearest end of that range.
    int asInt() const;
    uint32_t asUInt() const;
    float asFloat() const;
    double asDouble() const;
    bool asBool() const;

    // A float gives the shortest decimal that reads back as the same value. Lists, maps and `None` give an empty text.
    std::string asString() const;

    // Empty when the value is of another kind.
    const List& asList() const;
    const Map& asMap() const;
    const IntMap& asIntMap() const;

private:
    std::variant<std::monostate, uint8_t, int, uint32_t, float, double, bool, std::string, List, Map, IntMap> content;
};

}  // namespace engine
