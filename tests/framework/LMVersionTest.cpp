#include "framework/values/LMVersion.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMDictionary.h"

using namespace lumaro2d;

TEST(LMVersion, ReadsUpToFourParts) {
    const std::pair<const char*, LMVersion> cases[] = {
        {"1.3.0", {1, 3, 0, 0}}, {"2", {2, 0, 0, 0}}, {"1.2.3.4.5", {1, 2, 3, 4}}, {"1..3", {1, 0, 3, 0}},
        {"1.2b.7", {1, 2, 7, 0}}, {"", {0, 0, 0, 0}},
    };
    for (const auto& [text, expected] : cases) EXPECT_TRUE(LMVersion(text) == expected) << text;

    LMVersion version(1, 2, 3, 4);
    version = "5.6";
    EXPECT_TRUE(version == "5.6.3.4");
}

TEST(LMVersion, OrdersByNumberNotByText) {
    EXPECT_TRUE(LMVersion("1.10") > "1.9.9.9");
    EXPECT_TRUE(LMVersion("1.9.9.9") < LMVersion("1.10"));
    EXPECT_TRUE(LMVersion("1.3") >= "1.3.0.0");
    EXPECT_FALSE(LMVersion("1.3").isHigherThan("1.3.0.0"));

    const LMVersion* none = nullptr;
    EXPECT_TRUE(LMVersion("0.0.0.1").isHigherThan(none));
    EXPECT_FALSE(LMVersion().isHigherThan(none));
    EXPECT_TRUE(LMVersion("-1.0") <= none);
    EXPECT_TRUE(LMVersion() == none);
}

TEST(LMVersion, ComesBackFromItsCoder) {
    const engine::AutoreleasePool pool;
    LMVersion stored(1, 3, 0, 2), loaded(9, 9, 9, 9);
    LMCoder coder;
    stored.encodeWithCoder(&coder);
    EXPECT_EQ(coder.getEncodeDic()->tryToGetIntValue("4"), 2);
    loaded.initWithCoder(&coder);
    EXPECT_TRUE(loaded == stored);

    LMCoder empty;
    loaded.initWithCoder(&empty);
    EXPECT_TRUE(loaded == LMVersion());
}
