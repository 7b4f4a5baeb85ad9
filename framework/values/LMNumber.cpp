#include "framework/values/LMNumber.h"

#include <cmath>
#include <compare>
#include <limits>
#include <type_traits>
#include <utility>

#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
constexpr float kFloatTolerance = 0x1p-23f;
constexpr double kDoubleTolerance = 0x1p-52;
constexpr double kWideTolerance = 0x1p-112;     // for a 64-bit integer and a fraction: the epsilon of a 128-bit float

template <class T> constexpr bool isBool = std::same_as<T, bool>;
template <class T> constexpr bool isWide = std::integral<T> && sizeof(T) == 8;

template <class Target, class Source>
Target convert(Source value) {
    if constexpr (std::floating_point<Source> && std::integral<Target> && !isBool<Target>) {
        using Limits = std::numeric_limits<Target>;
        if (std::isnan(value)) return 0;
        if (value <= static_cast<Source>(Limits::min())) return Limits::min();
        if (value >= static_cast<Source>(Limits::max())) return Limits::max();
    }
    return static_cast<Target>(value);
}

template <class Target, class Content>
Target convertContent(const Content& content) {
    return std::visit([](auto value) { return convert<Target>(value); }, content);
}

// Warns when the content is of type `Source` and the test says that a part of it gets lost.
template <class Source, class Content, class Test>
void warn(const Content& content, const char* cast, Test isLost) {
    const auto* value = std::get_if<Source>(&content);
    if (value && isLost(*value)) engine::Log::write("Warning: LMNumber cast %s overflow!", cast);
}

constexpr auto isNegative = [](auto value) { return value < 0; };
constexpr auto always = [](auto) { return true; };

// Compares an integer with a fraction exactly, without rounding either.
template <class Integer>
std::partial_ordering orderExactly(Integer integer, double fraction) {
    using Limits = std::numeric_limits<Integer>;
    if (std::isnan(fraction)) return std::partial_ordering::unordered;
    if (fraction < static_cast<double>(Limits::min())) return std::partial_ordering::greater;
    if (fraction >= static_cast<double>(Limits::max())) return std::partial_ordering::less;     // `max()` rounds up

    const auto whole = static_cast<Integer>(fraction);
    return integer == whole ? static_cast<double>(whole) <=> fraction : std::partial_ordering(integer <=> whole);
}

// The type in which two numbers of these types are compared when one of them is no integer.
template <class A, class B>
using Precision = std::conditional_t<(std::same_as<A, float> || std::same_as<A, int>)
                                     && (std::same_as<B, float> || std::same_as<B, int>), float, double>;

template <class A, class B>
std::partial_ordering order(A a, B b) {
    if constexpr (isBool<A> || isBool<B>) return std::partial_ordering::unordered;
    else if constexpr (std::integral<A> && std::integral<B>) {
        if (std::cmp_equal(a, b)) return std::partial_ordering::equivalent;
        return std::cmp_less(a, b) ? std::partial_ordering::less : std::partial_ordering::greater;
    }
    else if constexpr (isWide<A>) return orderExactly(a, b);
    else if constexpr (isWide<B>) return 0 <=> orderExactly(b, a);
    else return static_cast<Precision<A, B>>(a) <=> static_cast<Precision<A, B>>(b);
}

template <class A, class B>
bool areEqual(A a, B b) {
    if constexpr (isBool<A> && isBool<B>) return a == b;
    else if constexpr (isBool<A> || isBool<B> || (std::integral<A> && std::integral<B>)) return order(a, b) == 0;
    else if constexpr (std::integral<B>) return areEqual(b, a);
    else if (std::unsigned_integral<A> && b < 0) return false;
    else if constexpr (isWide<A>) return order(a, b) == 0 || (a == 0 && std::abs(b) <= kWideTolerance);
    else if constexpr (std::same_as<Precision<A, B>, float>) return LMNumber::isFloatEqual(a, b);
    else return LMNumber::isDoubleEqual(a, b);
}

enum class Operation { Add, Sub, Multiply, Divide };

template <Operation operation, class A, class B>
constexpr auto findResultType() {
    if constexpr (std::floating_point<A> || std::floating_point<B>) {
        constexpr bool isSingle = !std::same_as<A, double> && !std::same_as<B, double> && !isWide<A> && !isWide<B>;
        return std::conditional_t<isSingle, float, double>();
    }
    else if constexpr (std::same_as<A, int> && std::same_as<B, int>) return int();
    else if constexpr (operation == Operation::Sub) return int64_t();
    else if constexpr (std::signed_integral<A> || std::signed_integral<B>) return int64_t();
    else return std::conditional_t<isWide<A> || isWide<B>, uint64_t, uint32_t>();
}

// Integers wrap, so they are calculated as unsigned ones. Only a division needs the sign.
template <Operation operation, class Result>
Result calculate(Result a, Result b) {
    if constexpr (operation == Operation::Divide) {
        if constexpr (std::signed_integral<Result>) if (b == -1) return calculate<Operation::Sub>(Result(0), a);
        return a / b;
    }
    else if constexpr (std::signed_integral<Result>) {
        using Bits = std::make_unsigned_t<Result>;
        return static_cast<Result>(calculate<operation>(static_cast<Bits>(a), static_cast<Bits>(b)));
    }
    else if constexpr (operation == Operation::Add) return a + b;
    else if constexpr (operation == Operation::Sub) return a - b;
    else return a * b;
}

template <Operation operation, class Content>
void apply(Content& content, const Content& other) {
    std::visit([&content](auto a, auto b) {
        using A = decltype(a);
        using B = decltype(b);
        if (operation == Operation::Divide && b == 0) engine::Log::write("Warning: LMNumber divide 0 is illegal!");
        else if constexpr (isBool<A> && isBool<B>) content = operation == Operation::Add ? a || b : a;
        else if constexpr (!isBool<A> && !isBool<B>) {
            using Result = decltype(findResultType<operation, A, B>());
            content = calculate<operation>(static_cast<Result>(a), static_cast<Result>(b));
        }
    }, content, other);
}
}  // namespace

LMNumber* LMNumber::create(const std::string& text) { return engine::finishCreate(new LMNumber(text), true); }
LMNumber* LMNumber::create(const engine::Value* value) { return engine::finishCreate(new LMNumber(value), true); }

LMNumber::LMNumber(const std::string& text) {
    const std::string lower = LMString::lowercaseString(text);
    if (lower == "true" || lower == "false") {
        content = lower == "true";
        return;
    }
    if (text.find_first_of(".eE") != std::string::npos) {
        content = LMString::doubleValue(text);
        return;
    }
    const int64_t wide = LMString::int64Value(text);
    if (wide >= 2147483648 || wide <= -2147483648) content = wide;
    else content = static_cast<int>(wide);
}

LMNumber::LMNumber(const engine::Value* value) {
    if (!value) return;
    switch (value->getKind()) {
        case engine::Value::Kind::UInt: content = value->asUInt(); break;
        case engine::Value::Kind::Float: content = value->asFloat(); break;
        case engine::Value::Kind::Double: content = value->asDouble(); break;
        case engine::Value::Kind::Bool: content = value->asBool(); break;
        case engine::Value::Kind::String: content = LMNumber(value->asString()).content; break;
        default: content = value->asInt();
    }
}

LMNumber& LMNumber::operator=(const LMNumber* other) {
    content = other ? other->content : decltype(content)();
    return *this;
}

int LMNumber::intValue() const {
    warn<uint32_t>(content, "unsigned to int", [](uint32_t value) { return value > 2147483647; });
    warn<double>(content, "double to int", [](double value) { return std::abs(value) > 2147483647.0; });
    warn<int64_t>(content, "int64 to int", [](int64_t value) { return value >= 2147483648 || value <= -2147483648; });
    warn<uint64_t>(content, "uint64 to int", [](uint64_t value) { return value >= 2147483648; });
    return convertContent<int>(content);
}

uint32_t LMNumber::uintValue() const {
    warn<int>(content, "int to uint", isNegative);
    warn<float>(content, "float to uint", isNegative);
    warn<double>(content, "double to uint", isNegative);
    warn<int64_t>(content, "int64 to uint", [](int64_t value) { return value < 0 || value >= 4294967296; });
    warn<uint64_t>(content, "uint64 to uint", [](uint64_t value) { return value >= 4294967296; });
    return convertContent<uint32_t>(content);
}

bool LMNumber::boolValue() const {
    return std::visit([](auto value) {
        if constexpr (std::same_as<decltype(value), float>) return !(std::abs(value) <= kFloatTolerance);
        else if constexpr (std::same_as<decltype(value), double>) return !(std::abs(value) <= kDoubleTolerance);
        else return value != 0;
    }, content);
}

float LMNumber::floatValue() const {
    warn<uint32_t>(content, "unsigned to float", always);
    warn<double>(content, "double to float", [](double value) {
        return std::abs(value) > std::numeric_limits<float>::max();
    });
    warn<int64_t>(content, "int64 to float", [](int64_t value) { return value >= 8388608 || value <= -8388608; });
    warn<uint64_t>(content, "uint64 to float", always);
    return convertContent<float>(content);
}

double LMNumber::doubleValue() const { return convertContent<double>(content); }

int64_t LMNumber::int64Value() const {
    warn<uint64_t>(content, "uint64 to int64", [](uint64_t value) { return value >> 63 != 0; });
    return convertContent<int64_t>(content);
}

uint64_t LMNumber::uint64Value() const {
    warn<int>(content, "int to uint64", isNegative);
    warn<float>(content, "float to uint64", isNegative);
    warn<double>(content, "double to uint64", isNegative);
    warn<int64_t>(content, "int64 to uint64", isNegative);
    return convertContent<uint64_t>(content);
}

bool LMNumber::isEqual(const Operand& other) const {
    if (!other.number) return false;
    if (other.number == this) return true;
    return std::visit([](auto a, auto b) { return areEqual(a, b); }, content, other.number->content);
}

bool LMNumber::operator==(const LMNumber& other) const { return isEqual(other); }

bool LMNumber::operator<(const Operand& other) const {
    if (!other.number) return false;
    return std::visit([](auto a, auto b) { return order(a, b) < 0; }, content, other.number->content);
}

bool LMNumber::operator<=(const Operand& other) const { return *this < other || isEqual(other); }
bool LMNumber::operator>(const Operand& other) const { return !(*this <= other); }
bool LMNumber::operator>=(const Operand& other) const { return !(*this < other); }

bool LMNumber::isFloatEqual(float a, float b) { return std::abs(a - b) <= kFloatTolerance; }
bool LMNumber::isDoubleEqual(double a, double b) { return std::abs(a - b) <= kDoubleTolerance; }

void LMNumber::add(const Operand& other) { *this += other; }
void LMNumber::sub(const Operand& other) { *this -= other; }
void LMNumber::multiply(const Operand& other) { *this *= other; }
void LMNumber::divide(const Operand& other) { *this /= other; }

void LMNumber::negate() {
    std::visit([this](auto value) {
        using Value = decltype(value);
        if constexpr (std::floating_point<Value>) content = -value;
        else if constexpr (!isBool<Value>) {
            using Result = std::conditional_t<std::same_as<Value, int>, int, int64_t>;
            content = calculate<Operation::Sub>(Result(0), static_cast<Result>(value));
        }
    }, content);
}

LMNumber& LMNumber::operator+=(const Operand& other) {
    if (other.number) apply<Operation::Add>(content, other.number->content);
    return *this;
}

LMNumber& LMNumber::operator-=(const Operand& other) {
    if (other.number) apply<Operation::Sub>(content, other.number->content);
    return *this;
}

LMNumber& LMNumber::operator*=(const Operand& other) {
    if (other.number) apply<Operation::Multiply>(content, other.number->content);
    return *this;
}

LMNumber& LMNumber::operator/=(const Operand& other) {
    if (other.number) apply<Operation::Divide>(content, other.number->content);
    return *this;
}

LMNumber LMNumber::operator+(const Operand& other) const { return LMNumber(*this) += other; }
LMNumber LMNumber::operator-(const Operand& other) const { return LMNumber(*this) -= other; }
LMNumber LMNumber::operator*(const Operand& other) const { return LMNumber(*this) *= other; }
LMNumber LMNumber::operator/(const Operand& other) const { return LMNumber(*this) /= other; }

LMNumber LMNumber::operator-() const {
    LMNumber negated(*this);
    negated.negate();
    return negated;
}

}  // namespace lumaro2d
