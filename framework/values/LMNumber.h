#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <variant>

#include "engine/base/RefPtr.h"

namespace engine {
class Value;
}

namespace lumaro2d {

enum class LMNumberType { Int, UInt, Bool, Float, Double, Int64, UInt64 };

// The seven C++ types that a number can have. Others need a cast, so that no pointer ever becomes a bool.
template <class T>
concept LMNumberValue = std::same_as<T, int> || std::same_as<T, uint32_t> || std::same_as<T, bool>
    || std::same_as<T, float> || std::same_as<T, double> || std::same_as<T, int64_t> || std::same_as<T, uint64_t>;

// A number as an object for `LMArray` and `LMDictionary`, which remembers its C++ type. The getters convert it: a
// floating-point number outside the range of an integer type gives the nearest limit, an integer keeps its low bits.
// Most such losses are logged.
class LMNumber final : public engine::Ref {
public:
    // The right side of a comparison or a calculation: a number, a plain value, or a pointer that may be null.
    class Operand;

    static LMNumber* create() { return create(0); }
    static LMNumber* create(LMNumberValue auto value) { return engine::finishCreate(new LMNumber(value), true); }
    static LMNumber* create(const std::string& text);
    static LMNumber* create(const engine::Value* value);

    LMNumber() = default;
    explicit LMNumber(LMNumberValue auto value) : content(value) {}
    explicit LMNumber(const LMNumber* other) { *this = other; }

    // The text "true" or "false", in upper or lower case, gives a bool. A text with a point or an "e" gives a double,
    // any other an int, or an int64 when it is too large for that.
    explicit LMNumber(const std::string& text);
    explicit LMNumber(const engine::Value* value);
    LMNumber(const LMNumber&) = default;

    LMNumberType valueType() const { return static_cast<LMNumberType>(content.index()); }

    int intValue() const;
    uint32_t uintValue() const;
    bool boolValue() const;
    float floatValue() const;
    double doubleValue() const;
    int64_t int64Value() const;
    uint64_t uint64Value() const;

    void setValue(LMNumberValue auto value) { content = value; }
    LMNumber& operator=(LMNumberValue auto value) {
        setValue(value);
        return *this;
    }
    LMNumber& operator=(const LMNumber&) = default;
    LMNumber& operator=(const LMNumber* other);             // null gives int 0

    // Compares by value across all types, fractions within a tiny tolerance. A bool equals only a bool, null equals
    // nothing.
    bool isEqual(const Operand& other) const;
    bool operator==(const Operand& other) const { return isEqual(other); }
    bool operator==(const LMNumber& other) const;

    // With null, or with a bool on either side, `<` is false and `>=` true. `>` is true as well, unless both are equal.
    bool operator<(const Operand& other) const;
    bool operator<=(const Operand& other) const;
    bool operator>(const Operand& other) const;
    bool operator>=(const Operand& other) const;

    // Absolute tolerances: 2^-23 and 2^-52.
    static bool isFloatEqual(float a, float b);
    static bool isDoubleEqual(double a, double b);

    // The result gets a type that suits both numbers; integers wrap around on overflow. Null, a bool and a division by
    // 0 change nothing, except that bool + bool is a logical "or".
    void add(const Operand& other);
    void sub(const Operand& other);
    void multiply(const Operand& other);
    void divide(const Operand& other);
    void negate();

    LMNumber& operator+=(const Operand& other);
    LMNumber& operator-=(const Operand& other);
    LMNumber& operator*=(const Operand& other);
    LMNumber& operator/=(const Operand& other);

    LMNumber operator+(const Operand& other) const;
    LMNumber operator-(const Operand& other) const;
    LMNumber operator*(const Operand& other) const;
    LMNumber operator/(const Operand& other) const;
    LMNumber operator-() const;

private:
    // In the order of `LMNumberType`, so the index of the content is its type.
    std::variant<int, uint32_t, bool, float, double, int64_t, uint64_t> content;
};

class LMNumber::Operand {
public:
    Operand(const LMNumber& number) : number(&number) {}
    Operand(const LMNumber* number) : number(number) {}
    Operand(LMNumberValue auto value) : plain(value), number(&plain) {}
    Operand(const Operand&) = delete;
    Operand& operator=(const Operand&) = delete;

private:
    friend class LMNumber;

    LMNumber plain;
    const LMNumber* number;
};

}  // namespace lumaro2d
