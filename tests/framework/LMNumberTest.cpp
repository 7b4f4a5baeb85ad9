#include "framework/values/LMNumber.h"

#include <cmath>
#include <functional>
#include <limits>
#include <sstream>

#include <gtest/gtest.h>

#include "engine/base/Value.h"
#include "tests/support/LogLines.h"

using namespace lumaro2d;

namespace {
// Type and value in one text, so that a table shows both: "int64 -1".
std::string describe(const LMNumber& number) {
    std::ostringstream text;
    text.precision(17);
    switch (number.valueType()) {
        case LMNumberType::Int: text << "int " << number.intValue(); break;
        case LMNumberType::UInt: text << "uint " << number.uintValue(); break;
        case LMNumberType::Bool: text << "bool " << number.boolValue(); break;
        case LMNumberType::Float: text << "float " << number.floatValue(); break;
        case LMNumberType::Double: text << "double " << number.doubleValue(); break;
        case LMNumberType::Int64: text << "int64 " << number.int64Value(); break;
        case LMNumberType::UInt64: text << "uint64 " << number.uint64Value(); break;
    }
    return text.str();
}

constexpr int kMin = std::numeric_limits<int>::min();
constexpr int64_t kMin64 = std::numeric_limits<int64_t>::min();
constexpr double kNaN = std::numeric_limits<double>::quiet_NaN();
}  // namespace

TEST(LMNumber, TextGivesTheTypeThatItIsWrittenAs) {
    const std::pair<const char*, const char*> cases[] = {
        {"", "int 0"}, {"TRUE", "bool 1"}, {"False", "bool 0"}, {" true", "double 0"}, {"1.5", "double 1.5"},
        {"1e3", "double 1000"}, {"hello", "double 0"}, {"abc", "int 0"}, {"42abc", "int 42"}, {"0x10", "int 0"},
        {"2147483647", "int 2147483647"}, {"2147483648", "int64 2147483648"}, {"-2147483648", "int64 -2147483648"},
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(describe(LMNumber(std::string(text))), expected) << text;
}

TEST(LMNumber, AnEngineValueKeepsItsKind) {
    const std::pair<engine::Value, const char*> cases[] = {
        {engine::Value(uint8_t(7)), "int 7"}, {engine::Value(7u), "uint 7"}, {engine::Value(0.5f), "float 0.5"},
        {engine::Value(0.1), "double 0.10000000000000001"}, {engine::Value(true), "bool 1"},
        {engine::Value("1.5"), "double 1.5"}, {engine::Value(), "int 0"},
        {engine::Value(engine::Value::List{1}), "int 0"},
    };
    for (const auto& [value, expected] : cases) EXPECT_EQ(describe(LMNumber(&value)), expected);
}

TEST(LMNumber, ConvertsAndWarnsOfWhatIsLost) {
    const auto asInt = [](const LMNumber& number) { return describe(LMNumber(number.intValue())); };
    const auto asUInt = [](const LMNumber& number) { return describe(LMNumber(number.uintValue())); };
    const auto asFloat = [](const LMNumber& number) { return describe(LMNumber(number.floatValue())); };
    const auto asInt64 = [](const LMNumber& number) { return describe(LMNumber(number.int64Value())); };
    const auto asUInt64 = [](const LMNumber& number) { return describe(LMNumber(number.uint64Value())); };
    const auto asBool = [](const LMNumber& number) { return describe(LMNumber(number.boolValue())); };
    const struct {
        LMNumber number;
        std::function<std::string(const LMNumber&)> read;
        const char* result;
        const char* lost;                   // what the warning says; null without one
    } cases[] = {
        {LMNumber(3000000000u), asInt, "int -1294967296", "unsigned to int"},
        {LMNumber(1e10), asInt, "int 2147483647", "double to int"},
        {LMNumber(1e10f), asInt, "int 2147483647", nullptr},
        {LMNumber(kNaN), asInt, "int 0", nullptr},
        {LMNumber(int64_t(kMin)), asInt, "int -2147483648", "int64 to int"},
        {LMNumber(uint64_t(4294967297)), asInt, "int 1", "uint64 to int"},
        {LMNumber(-1), asUInt, "uint 4294967295", "int to uint"},
        {LMNumber(-1.5f), asUInt, "uint 0", "float to uint"},
        {LMNumber(-1.5), asUInt, "uint 0", "double to uint"},
        {LMNumber(5e9f), asUInt, "uint 4294967295", nullptr},
        {LMNumber(int64_t(4294967296)), asUInt, "uint 0", "int64 to uint"},
        {LMNumber(uint64_t(4294967296)), asUInt, "uint 0", "uint64 to uint"},
        {LMNumber(1u), asFloat, "float 1", "unsigned to float"},
        {LMNumber(1e300), asFloat, "float inf", "double to float"},
        {LMNumber(int64_t(8388607)), asFloat, "float 8388607", nullptr},
        {LMNumber(int64_t(-8388608)), asFloat, "float -8388608", "int64 to float"},
        {LMNumber(uint64_t(1)), asFloat, "float 1", "uint64 to float"},
        {LMNumber(~uint64_t(0)), asInt64, "int64 -1", "uint64 to int64"},
        {LMNumber(-1e300), asInt64, "int64 -9223372036854775808", nullptr},
        {LMNumber(-1), asUInt64, "uint64 18446744073709551615", "int to uint64"},
        {LMNumber(-1.0f), asUInt64, "uint64 0", "float to uint64"},
        {LMNumber(-1.0), asUInt64, "uint64 0", "double to uint64"},
        {LMNumber(int64_t(-1)), asUInt64, "uint64 18446744073709551615", "int64 to uint64"},
        {LMNumber(1e300), asUInt64, "uint64 18446744073709551615", nullptr},
        {LMNumber(1e-8f), asBool, "bool 0", nullptr},
        {LMNumber(1e-8), asBool, "bool 1", nullptr},
        {LMNumber(kNaN), asBool, "bool 1", nullptr},
        {LMNumber(true), asInt, "int 1", nullptr},
    };
    LogLines log;
    for (const auto& [number, read, result, lost] : cases) {
        EXPECT_EQ(read(number), result);
        std::vector<std::string> expected;
        if (lost) expected.push_back(std::string("Warning: LMNumber cast ") + lost + " overflow!");
        EXPECT_EQ(log.take(), expected) << result;
    }
}

TEST(LMNumber, ComparesByValueAcrossTypes) {
    enum Order { Less, Equal, Greater };
    const struct { LMNumber a, b; Order order; } cases[] = {
        {LMNumber(-1), LMNumber(4294967295u), Less},
        {LMNumber(int64_t(-1)), LMNumber(~uint64_t(0)), Less},
        {LMNumber(7u), LMNumber(int64_t(7)), Equal},
        {LMNumber(1), LMNumber(1.0000001f), Equal},             // exactly 2^-23 apart
        {LMNumber(0.1f), LMNumber(0.1), Greater},
        {LMNumber(0.1 + 0.2), LMNumber(0.3), Equal},
        {LMNumber(int64_t(9007199254740993)), LMNumber(9007199254740992.0), Greater},   // equal as doubles
        {LMNumber(~uint64_t(0)), LMNumber(18446744073709551616.0), Less},
        {LMNumber(kMin64), LMNumber(-9223372036854775808.0f), Equal},
        {LMNumber(int64_t(0)), LMNumber(1e-300), Equal},
        {LMNumber(int64_t(-3)), LMNumber(-2.5), Less},
        {LMNumber(0u), LMNumber(-1e-20), Greater},              // within the tolerance, but of another sign
    };
    for (const auto& [a, b, order] : cases) {
        const std::string pair = describe(a) + " and " + describe(b);
        EXPECT_EQ(a == b, order == Equal) << pair;
        EXPECT_EQ(b == a, order == Equal) << pair;
        if (order == Equal) continue;
        EXPECT_EQ(a < b, order == Less) << pair;
        EXPECT_EQ(b < a, order == Greater) << pair;
        EXPECT_EQ(a >= b, order == Greater) << pair;
        EXPECT_EQ(b > a, order == Less) << pair;
    }
}

TEST(LMNumber, BoolsNullAndNaNCompareOnlyWithTheirOwn) {
    const LMNumber yes(true), one(1), unknown(kNaN);
    EXPECT_FALSE(yes == one);
    EXPECT_TRUE(yes == true);
    EXPECT_FALSE(yes < one);
    EXPECT_TRUE(yes > one);
    EXPECT_TRUE(yes >= one);
    EXPECT_FALSE(unknown == LMNumber(kNaN));
    EXPECT_TRUE(unknown == unknown);                            // the same object

    const LMNumber* none = nullptr;
    EXPECT_FALSE(one == none);
    EXPECT_FALSE(one <= none);
    EXPECT_TRUE(one > none);
    EXPECT_FALSE(LMNumber(0) != 0) << "a literal 0 is a number, not null";
}

TEST(LMNumber, ToleranceTestsAreAbsolute) {
    EXPECT_TRUE(LMNumber::isFloatEqual(1.0f, 1.0000001f));
    EXPECT_FALSE(LMNumber::isFloatEqual(1.0f, 1.0000003f));
    EXPECT_FALSE(LMNumber::isDoubleEqual(1.0, 1.0 + 1e-15));
    EXPECT_FALSE(LMNumber::isDoubleEqual(kNaN, kNaN));
}

TEST(LMNumber, CalculatesInTheWiderType) {
    const std::pair<LMNumber, const char*> cases[] = {
        {LMNumber(2147483647) + 1, "int -2147483648"},
        {LMNumber(4294967295u) + 1u, "uint 0"},
        {LMNumber(1) + 2u, "int64 3"},
        {LMNumber(1u) + uint64_t(2), "uint64 3"},
        {LMNumber(int64_t(1)) + uint64_t(2), "int64 3"},
        {LMNumber(1u) - 2u, "int64 -1"},
        {LMNumber(uint64_t(1)) - uint64_t(2), "int64 -1"},
        {LMNumber(65536) * 65536, "int 0"},
        {LMNumber(kMin64) * int64_t(-1), "int64 -9223372036854775808"},
        {LMNumber(-7) / 2, "int -3"},
        {LMNumber(kMin) / -1, "int -2147483648"},
        {LMNumber(kMin64) / int64_t(-1), "int64 -9223372036854775808"},
        {LMNumber(4294967295u) / 4294967295u, "uint 1"},
        {LMNumber(1.5f) + 1u, "float 2.5"},
        {LMNumber(1.5f) + int64_t(1), "double 2.5"},
        {LMNumber(1) / 4.0, "double 0.25"},
        {-LMNumber(5u), "int64 -5"},
        {-LMNumber(kMin), "int -2147483648"},
        {-LMNumber(true), "bool 1"},
        {LMNumber(false) + LMNumber(true), "bool 1"},
        {LMNumber(true) + 1, "bool 1"},
        {LMNumber(5) * static_cast<LMNumber*>(nullptr), "int 5"},
    };
    for (const auto& [result, expected] : cases) EXPECT_EQ(describe(result), expected);
}

TEST(LMNumber, DivisionByZeroWarnsAndChangesNothing) {
    LogLines log;
    EXPECT_EQ(describe(LMNumber(5) / 0), "int 5");
    EXPECT_EQ(describe(LMNumber(1.0) / -0.0), "double 1");
    EXPECT_EQ(describe(LMNumber(true) / 0), "bool 1");
    EXPECT_EQ(log.take(), std::vector<std::string>(3, "Warning: LMNumber divide 0 is illegal!"));
}
