#include <gtest/gtest.h>

#include "engine/platform/JavaBridge.h"

using namespace engine;

namespace {
class JavaSide : public testing::Test {
protected:
    ~JavaSide() override { JavaBridge::clear(); }
};

using Texts = std::vector<std::string>;
}  // namespace

TEST_F(JavaSide, AMethodIsFoundByNameAndTypes) {
    Texts seen;
    JavaBridge::provide("Ads/AdManager", "show", [](bool muted, int64_t id) { return muted && id == 1LL << 40; });
    JavaBridge::provide("Ads/AdManager", "show", [&](const std::string& text, Texts more) {
        seen = std::move(more);
        seen.push_back(text);
    });
    JavaBridge::provide("Ads/AdManager", "sizes", [] { return std::vector<int>{3, 4}; });

    EXPECT_TRUE(JavaBridge::call<bool>("Ads/AdManager", "show", true, int64_t{1} << 40));
    JavaBridge::call("Ads/AdManager", "show", "text", Texts{"a", "b"});
    EXPECT_EQ((Texts{"a", "b", "text"}), seen);
    EXPECT_EQ((std::vector<int>{3, 4}), JavaBridge::call<std::vector<int>>("Ads/AdManager", "sizes"));

    // Other types name another method, and one that isn't there answers with nothing.
    EXPECT_FALSE(JavaBridge::call<bool>("Ads/AdManager", "show", true, 1));
    EXPECT_EQ("", JavaBridge::call<std::string>("Ads/AdManager", "sizes"));
    JavaBridge::clear();
    EXPECT_TRUE(JavaBridge::call<std::vector<int>>("Ads/AdManager", "sizes").empty());
}

TEST_F(JavaSide, AMethodMayCallAndClearTheBridge) {
    JavaBridge::provide("A", "outer", [] {
        const int inner = JavaBridge::call<int>("A", "inner");
        JavaBridge::clear();
        return inner + 1;
    });
    JavaBridge::provide("A", "inner", [] { return 1; });
    EXPECT_EQ(2, JavaBridge::call<int>("A", "outer"));
}

TEST_F(JavaSide, TextsPassExportedFunctionsUnchanged) {
    for (const std::string text : {"", "plain", "日本 é 😀"}) EXPECT_EQ(text, JavaBridge::toText(JavaBridge::toJava(text)));
    EXPECT_EQ("a\uFFFD", JavaBridge::toText(JavaBridge::toJava("a\xC3")));
    EXPECT_EQ("", JavaBridge::toText(nullptr));

    const Texts texts{"a", "", "😀"};
    EXPECT_EQ(texts, JavaBridge::toTexts(JavaBridge::toJava(texts)));
    EXPECT_TRUE(JavaBridge::toTexts(nullptr).empty());

    JNIEnv* env = JavaBridge::getEnv();
    const jchar half[] = {'a', 0xD83D};
    EXPECT_EQ("a\uFFFD", JavaBridge::toText(env->NewString(half, 2)));
    EXPECT_EQ(Texts(2), JavaBridge::toTexts(env->NewObjectArray(2, env->FindClass("java/lang/String"), nullptr)));
}
