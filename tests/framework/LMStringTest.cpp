#include "framework/values/LMString.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"

using namespace lumaro2d;

TEST(LMString, ReadsNumbersAsFarAsTheyGo) {
    EXPECT_EQ(LMString::intValue("42abc"), 42);
    EXPECT_EQ(LMString::intValue("  7"), 7);
    EXPECT_EQ(LMString::intValue("abc"), 0);
    EXPECT_EQ(LMString::uintValue("-1"), 4294967295u);
    EXPECT_EQ(LMString::uintValue("4294967295"), 4294967295u);
    EXPECT_EQ(LMString::int64Value("-9000000000"), -9000000000);
    EXPECT_EQ(LMString::floatValue("0.1"), 0.1f);
    EXPECT_EQ(LMString::doubleValue("1.5e2"), 150.0);
}

TEST(LMString, OnlyNothingZeroAndFalseAreFalse) {
    for (const char* text : {"", "0", "false", "FALSE", "False"}) EXPECT_FALSE(LMString::boolValue(text)) << text;
    for (const char* text : {"00", "0.0", "no", "true", " false"}) EXPECT_TRUE(LMString::boolValue(text)) << text;
}

TEST(LMString, MapsOnlyAsciiLetters) {
    EXPECT_EQ(LMString::uppercaseString("Straße 1é"), "STRAßE 1é");
    EXPECT_EQ(LMString::lowercaseString("ÄZ[A@"), "Äz[a@");
}

TEST(LMString, SplitsWithAndWithoutEmptyParts) {
    using Parts = std::vector<std::string>;
    const struct { const char* text; const char* separator; Parts all, filled; } cases[] = {
        {"a,b", ",", {"a", "b"}, {"a", "b"}},
        {"a,,b", ",", {"a", "", "b"}, {"a", "b"}},
        {",a,", ",", {"", "a", ""}, {"a"}},
        {",", ",", {"", ""}, {}},
        {"abc", ",", {"abc"}, {"abc"}},
        {"", ",", {}, {}},
        {"abc", "", {}, {}},
        {"a--b-", "--", {"a", "b-"}, {"a", "b-"}},
    };
    for (const auto& [text, separator, all, filled] : cases) {
        EXPECT_EQ(LMString::componentsSeparatedByStringV(text, separator, false), all) << text;
        EXPECT_EQ(LMString(text).componentsSeparatedByStringV(separator, true), filled) << text;
    }
}

TEST(LMString, NullEqualsNothingAndIsContainedNowhere) {
    const LMString text("abc");
    const char* noText = nullptr;
    const LMString* noString = nullptr;
    EXPECT_FALSE(text == noText);
    EXPECT_TRUE(text != noString);
    EXPECT_FALSE(text.containsString(noText));
    EXPECT_FALSE(text.containsString(noString));

    EXPECT_TRUE(text == "abc");
    EXPECT_TRUE(text.containsString("bc"));
    EXPECT_TRUE(LMString().containsString(""));
}

TEST(LMString, AFormattedTextIsCutAtItsLimit) {
    const engine::AutoreleasePool pool;
    EXPECT_EQ(LMString::createWithFormat("%d of %s", 3, "five")->getString(), "3 of five");
    EXPECT_EQ(LMString::createWithFormat("%200000d", 1)->length(), 102399);
}
