#include "engine/base/Value.h"

#include <charconv>
#include <cmath>
#include <cstdlib>
#include <limits>
#include <type_traits>

namespace engine {

namespace {
template <class Content, class Alternative>
const Alternative& getOrEmpty(const Content& content) {
    static const Alternative empty;
    const auto* found = std::get_if<Alternative>(&content);
    return found ? *found : empty;
}

template <class Integer>
Integer clampTo(double number) {
    using Limits = std::numeric_limits<Integer>;
    if (std::isnan(number)) return 0;
    if (number <= static_cast<double>(Limits::min())) return Limits::min();
    if (number >= static_cast<double>(Limits::max())) return Limits::max();
    return static_cast<Integer>(number);
}
}  // namespace

double Value::asDouble() const {
    return std::visit([](const auto& value) -> double {
        using Type = std::decay_t<decltype(value)>;
        if constexpr (std::is_arithmetic_v<Type>) return value;
        else if constexpr (std::is_same_v<Type, std::string>) return std::strtod(value.c_str(), nullptr);
        else return 0;
    }, content);
}

int Value::asInt() const { return clampTo<int>(asDouble()); }
uint32_t Value::asUInt() const { return clampTo<uint32_t>(asDouble()); }

float Value::asFloat() const {
    const auto* number = std::get_if<float>(&content);
    return number ? *number : static_cast<float>(asDouble());
}

bool Value::asBool() const {
    const auto* text = std::get_if<std::string>(&content);
    return text ? *text == "true" || asDouble() != 0 : asDouble() != 0;
}

std::string Value::asString() const {
    return std::visit([](const auto& value) -> std::string {
        using Type = std::decay_t<decltype(value)>;
        if constexpr (std::is_same_v<Type, std::string>) return value;
        else if constexpr (std::is_same_v<Type, bool>) return value ? "true" : "false";
        else if constexpr (std::is_arithmetic_v<Type>) {
            char text[40];
            const auto end = [&] {
                if constexpr (std::is_floating_point_v<Type>) return std::to_chars(text, text + sizeof text, value);
                else return std::to_chars(text, text + sizeof text, static_cast<int64_t>(value));
            }();
            return std::string(text, end.ptr);
        }
        else return {};
    }, content);
}

const Value::List& Value::asList() const { return getOrEmpty<decltype(content), List>(content); }
const Value::Map& Value::asMap() const { return getOrEmpty<decltype(content), Map>(content); }
const Value::IntMap& Value::asIntMap() const { return getOrEmpty<decltype(content), IntMap>(content); }

}  // namespace engine
