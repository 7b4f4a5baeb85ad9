#include <cstdlib>
#include <thread>

#include <dlfcn.h>
#include <unistd.h>

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/platform/JavaBridge.h"
#include "tests/support/TestFolder.h"

extern "C" jint JNI_OnLoad(JavaVM*, void*);

using namespace engine;

namespace {
class JavaSide : public testing::Test {
protected:
    ~JavaSide() override { JavaBridge::clear(); }
};

using Texts = std::vector<std::string>;

constexpr const char* kHost = R"(
    public class Host {
        static String last = "";
        static void keep(String text, String[] more) { last = text + more.length + more[1]; }
        static String all(boolean z, int i, long j, float f, double d) { return last + z + i + " " + j + " " + f + " " + d; }
        static boolean isSet(boolean on) { return on; }
        static int half(int number) { return number / 2; }
        static long twice(long number) { return number * 2; }
        static float quarter(float number) { return number / 4; }
        static double third(double number) { return number / 3; }
        static String[] texts() { return new String[] {"é", null, "😀"}; }
        static int[] numbers() { return new int[] {1, -2}; }
        static int[] none() { return null; }
        static int fail() { throw new RuntimeException("on purpose"); }
    })";

// Lets only the thread that calls it find the host's classes, as on a device.
constexpr const char* kStarter = R"(
    public class Starter {
        static void start(String folder) throws Exception {
            java.net.URL[] places = {new java.io.File(folder).toURI().toURL()};
            Thread.currentThread().setContextClassLoader(new java.net.URLClassLoader(places));
        }
    })";

// Starts a Java machine in this process. It can't be stopped again. False when it doesn't start.
bool startMachine(const TestFolder& folder) {
    const auto compiler = std::filesystem::canonical("/usr/bin/javac");
    const std::string sources = folder.write("Host.java", kHost) + " " + folder.write("Starter.java", kStarter);
    const std::string classes = folder.getPath() + "classes";
    if (std::system((compiler.string() + " -encoding UTF-8 -d " + classes + " " + sources).c_str()) != 0) return false;
    std::filesystem::create_directory(folder.getPath() + "host");
    std::filesystem::rename(classes + "/Host.class", folder.getPath() + "host/Host.class");

    const std::string library = compiler.parent_path().parent_path() / "lib/server/libjvm.so";
    void* loaded = dlopen(library.c_str(), RTLD_NOW);
    const auto create = loaded ? reinterpret_cast<decltype(&JNI_CreateJavaVM)>(dlsym(loaded, "JNI_CreateJavaVM")) : nullptr;
    if (!create) return false;
    std::string classPath = "-Djava.class.path=" + classes;
    JavaVMOption options[] = {{classPath.data(), nullptr}, {const_cast<char*>("-Xcheck:jni"), nullptr},
                              {const_cast<char*>("-Xmx64m"), nullptr}};
    JavaVMInitArgs args{JNI_VERSION_1_6, static_cast<jint>(std::size(options)), options, JNI_FALSE};
    JavaVM* machine = nullptr;
    void* env = nullptr;
    if (create(&machine, &env, &args) != JNI_OK) return false;

    JNI_OnLoad(machine, nullptr);
    JavaBridge::call("Starter", "start", folder.getPath() + "host/");
    return JNI_OnLoad(machine, nullptr) == JNI_VERSION_1_6;
}

void expectHostAnswers() {
    EXPECT_TRUE(JavaBridge::tryCall("Host", "keep", "日😀", Texts{"a", "b"}));
    EXPECT_EQ("日😀2btrue-7 1099511627776 0.5 0.1",
              JavaBridge::call<std::string>("Host", "all", true, -7, int64_t{1} << 40, 0.5f, 0.1));
    EXPECT_TRUE(JavaBridge::call<bool>("Host", "isSet", true));
    EXPECT_EQ(-4, JavaBridge::call<int>("Host", "half", -8));
    EXPECT_EQ(int64_t{1} << 41, JavaBridge::call<int64_t>("Host", "twice", int64_t{1} << 40));
    EXPECT_EQ(0.25f, JavaBridge::call<float>("Host", "quarter", 1.0f));
    EXPECT_EQ(1.0, JavaBridge::call<double>("Host", "third", 3.0));
    EXPECT_EQ((Texts{"é", "", "😀"}), JavaBridge::call<Texts>("Host", "texts"));
    EXPECT_EQ((std::vector<int>{1, -2}), JavaBridge::call<std::vector<int>>("Host", "numbers"));
    EXPECT_TRUE(JavaBridge::call<std::vector<int>>("Host", "none").empty());
    EXPECT_EQ(0, JavaBridge::call<int>("Host", "fail"));
    EXPECT_EQ(0, JavaBridge::call<int>("Host", "missing"));
    EXPECT_EQ("", JavaBridge::call<std::string>("Missing", "missing"));
    EXPECT_FALSE(JavaBridge::getEnv()->ExceptionCheck());
}

[[noreturn]] void runWithMachine() {
    Texts lines;
    {
        const TestFolder folder;
        if (!startMachine(folder)) _exit(2);
        Log::setSink([&lines](const std::string& line) { lines.push_back(line); });
        std::thread(expectHostAnswers).join();
        expectHostAnswers();
        EXPECT_EQ(3u, lines.size());        // an exception and two missing methods, each named once
    }
    std::filesystem::remove_all(Files::getWritableFolder());
    _exit(testing::Test::HasFailure());     // ends without stopping the Java machine
}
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

    EXPECT_TRUE(JavaBridge::tryCall("Ads/AdManager", "show", "text", Texts{}));
    EXPECT_FALSE(JavaBridge::tryCall("Ads/AdManager", "show", "text"));

    // A method is found only with its exact types. A call to a missing one returns an empty value.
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

TEST(JavaMachine, AnswersOnEveryThread) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");     // in a child process, as a Java machine can't be stopped
    EXPECT_EXIT(runWithMachine(), testing::ExitedWithCode(0), "");
}
