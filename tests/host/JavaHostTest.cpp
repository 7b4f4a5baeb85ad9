#include <algorithm>
#include <cstdio>
#include <set>

#include <gtest/gtest.h>

#include "app/startup/AppDelegate.h"
#include "engine/platform/Files.h"
#include "engine/platform/GameThread.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/JavaBridge.h"
#include "engine/platform/Window.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "framework/events/LMEvent.h"
#include "framework/events/LMEventCenter.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/platform/LMInAppReview.h"
#include "framework/platform/LMSystemAlert.h"
#include "rooms/screen/BuildMainLayer.h"
#include "rooms/story/ScenarioData.h"
#include "services/ads/AdBannerCallback.h"
#include "services/ads/AdConsentCallback.h"
#include "services/ads/AdInterstitialCallback.h"
#include "services/ads/AdVideoCallback.h"
#include "services/analytics/FirebaseConfig.h"
#include "services/jni/GlobalConfig.h"
#include "services/save/AppInfo.h"
#include "services/save/CoinData.h"
#include "services/save/DataManager.h"
#include "services/save/FileConfig.h"
#include "services/save/UserData.h"
#include "services/sound/AudioEngineExt.h"
#include "services/sound/SoundEngine.h"
#include "services/sound/SoundManager.h"
#include "store/iap/IAPCallback.h"
#include "store/iap/IAPTransaction.h"
#include "tests/host/HostCalls.h"
#include "tests/support/Disk.h"
#include "tests/support/LogLines.h"
#include "tests/support/TestFolder.h"
#include "tests/support/TestPlayer.h"

using namespace engine;
using namespace lumaro2d;

using Texts = std::vector<std::string>;

// Options of the address sanitizer. The Java machine handles SIGSEGV itself, and it never frees its memory.
extern "C" const char* __asan_default_options() {
    return "detect_leaks=0:handle_segv=0:allow_user_segv_handler=1";
}

// Starts Java, which then loads the game.
static bool startJava() {
    JavaVMOption options[] = {{const_cast<char*>("-Djava.class.path=" CLASSES_FOLDER), nullptr},
                              {const_cast<char*>("-Xcheck:jni"), nullptr},
                              {const_cast<char*>("-XX:+AllowUserSignalHandlers"), nullptr},
                              {const_cast<char*>("-Xmx64m"), nullptr}};
    JavaVMInitArgs args{JNI_VERSION_1_6, jint(std::size(options)), options, JNI_FALSE};
    JavaVM* machine = nullptr;
    JNIEnv* env = nullptr;
    if (JNI_CreateJavaVM(&machine, reinterpret_cast<void**>(&env), &args) != JNI_OK) return false;

    const jclass calls = env->FindClass("Host/Calls");
    if (!calls) return false;
    const jmethodID load = env->GetStaticMethodID(calls, "load", "(Ljava/lang/String;)V");
    env->CallStaticVoidMethod(calls, load, env->NewStringUTF(LIBRARY));
    if (!env->ExceptionCheck()) return true;
    env->ExceptionDescribe();
    return false;
}

namespace {
constexpr const char* kToGameThread = "Java_Global_GameThread_run";

class JavaHost : public testing::Test, protected TestPlayer {
protected:
    static void SetUpTestSuite() {
        static const bool started = startJava();
        ASSERT_TRUE(started);
        static const bool isHeardTooEarly = JavaBridge::tryCall("Sound/SoundEngine", "jniResumeActvie");
        EXPECT_FALSE(isHeardTooEarly);              // no game has started yet
    }

    JavaHost() {
        GameThread::enter();
        fillCatalogue();
        JavaBridge::call("Host/Calls", "forget");
    }

    // The log must be empty: it names what the bridge could not find or call.
    ~JavaHost() override { EXPECT_EQ(Texts{}, log.take()); }

    static Texts takeCalls() { return JavaBridge::call<Texts>("Host/Calls", "take"); }

    // Makes Java call one of the exported functions.
    template <class Result = void, class... Args>
    Result callGame(const std::string& javaClass, const std::string& method, const Args&... args) {
        std::string exported = "Java_" + javaClass + "_" + method;
        std::replace(exported.begin(), exported.end(), '/', '_');
        called.insert(exported);
        return JavaBridge::call<Result>(javaClass, method, args...);
    }

    LogLines log{LogLines::From::AllThreads};
    std::set<std::string> called;
};

// The names exported by the library that an app loads.
std::set<std::string> listExports() {
    std::set<std::string> names;
    FILE* list = popen(LIST_EXPORTS, "r");
    char name[256];
    while (std::fscanf(list, "%*s %*s %255s", name) == 1) names.insert(name);
    pclose(list);
    return names;
}
}  // namespace

TEST_F(JavaHost, HearsEveryCall) {
    for (const HostCall& call : getHostCalls()) {
        SCOPED_TRACE(call.heard);
        JavaBridge::call("Host/Calls", "answer", call.getMethod(), call.answer);
        EXPECT_EQ(call.answer, call.run());
        EXPECT_EQ(Texts{call.heard}, takeCalls());
    }
    EXPECT_EQ(Texts{}, JavaBridge::call<Texts>("Host/Calls", "uncalled"));
}

namespace {
class JavaCallsGame : public JavaHost {
protected:
    ~JavaCallsGame() override { LMEventCenter::sharedInstance()->removeListener(&listener); }

    // Runs `call` and returns the ad network that comes with the event: 0 when it has none, -1 when no event comes.
    int hear(const char* event, const std::function<void()>& call) {
        int network = -1;
        LMEventCenter::sharedInstance()->addListener(event, &listener, [&](LMEvent* posted) {
            const auto* number = dynamic_cast<LMNumber*>(posted->getUserData());
            network = number ? number->intValue() : 0;
        });
        call();
        LMEventCenter::sharedInstance()->removeListener(&listener);
        return network;
    }

    void expectAdEvents();
    void expectIdentifiers();
    void expectTexts();
    void expectAnswersToTheGame();
    void expectSilence();
    void expectPurchases();

    Ref listener;
};
}  // namespace

void JavaCallsGame::expectAdEvents() {
    const char* ads = "Ads/AdManager";
    const struct {
        const char* method;
        const char* event;
        int network;
    } cases[] = {
        {"jniAdVideoCompleted", kAdVideoCallbackEventCompleted, 2},
        {"jniAdVideoDidCache", kAdVideoCallbackEventDidCache, 2},
        {"jniAdVideoDidCacheFailed", kAdVideoCallbackEventDidCacheFailed, 0},
        {"jniAdVideoDidShow", kAdVideoCallbackEventDidShow, 2},
        {"jniAdVideoDidShowFailed", kAdVideoCallbackEventDidShowFailed, 2},
        {"jniAdVideoDidDismiss", kAdVideoCallbackEventDidDismiss, 2},
        {"jniAdInterstitialDidCache", kAdInterstitialCallbackEventDidCache, 2},
        {"jniAdInterstitialDidShow", kAdInterstitialCallbackEventDidShow, 2},
        {"jniAdInterstitialDidDismiss", kAdInterstitialCallbackEventDidDismiss, 2},
        {"jniAdConsentDidCache", kAdConsentCallbackEventUMPDidCache, 0},
        {"jniAdConsentUMPUpdateAlertDidCache", kAdConsentCallbackEventUMPUpdateAlertDidCache, 0},
        {"jniAdConsentShowFailed", kAdConsentCallbackEventUMPShowFailed, 0},
    };
    for (const auto& c : cases) {
        SCOPED_TRACE(c.method);
        EXPECT_EQ(c.network, hear(c.event, [&] {
            if (c.network) callGame(ads, c.method, c.network);
            else callGame(ads, c.method);
        }));
    }
    const char* banner = "Ads/AdBanner";
    EXPECT_EQ(0, hear(kAdBannerCallbackEventWillDisplay, [&] { callGame(banner, "jniAdBannerWillDisplay", 100.5f); }));
    EXPECT_EQ(0, hear(kAdBannerCallbackEventWillDismiss, [&] { callGame(banner, "jniAdBannerWillDismiss"); }));

    EXPECT_EQ(0, hear(kAdConsentCallbackEventUMPDidObtain, [&] { callGame(ads, "jniAdConsentDidObtain", 3); }));
    EXPECT_EQ(3, DataManager::sharedAppInfo()->getUMPStatus());
    callGame(ads, "jniAdANRRateDetected", 1);
    callGame(ads, "jniAdANRRateDetectedIronSource", 2);
    EXPECT_EQ(1, DataManager::sharedAppInfo()->getUserANRRate());
    EXPECT_EQ(2, DataManager::sharedAppInfo()->getUserANRRateIronSource());
}

void JavaCallsGame::expectIdentifiers() {
    const std::pair<const char*, const char*> identifiers[] = {
        {"jniUmengKey", kUmengKey},
        {"jniTAAppID", kTAAppID},
        {"jniTAServerUrl", kTAServerUrl},
        {"jniAdmobAppID", kAdmobAppID},
        {"jniAdmobInterstitialID", kAdmobInterstitialID},
        {"jniAdmobVideoID", kAdmobVideoID},
        {"jniAdmobVideoIDHigh", kAdmobVideoIDHigh},
        {"jniAdmobVideoIDExtra", kAdmobVideoIDExtra},
        {"jniAdmobBannerID", kAdmobBannerID},
        {"jniAdIronSourceAppKey", kAdIronSourceAppKey},
    };
    for (const auto& [method, value] : identifiers) {
        EXPECT_EQ(value, callGame<std::string>("Global/GlobalConfig", method));
    }
    EXPECT_EQ(2, callGame<int>("Global/GlobalConfig", "jniGameTarget"));
    EXPECT_EQ(100, callGame<int>("Analysis/ThinkingAnalytics/TAConstant", "jniGetChannel"));
    EXPECT_EQ("Level_Exit", callGame<std::string>("Analysis/Umeng/UmengManager", "getLevelExitID"));
}

void JavaCallsGame::expectTexts() {
    const TestFolder assets;
    assets.write("Text/Own.plist", "<plist><dict><key>日😀</key><string>é😀</string></dict></plist>");
    Files::setAssetRoot(assets.getPath());
    EXPECT_EQ("é😀", callGame<std::string>("Lumaro2D/Localization/LMLocalizedString", "jniGetLocalizedString", "日😀",
                                          "Text/Own.plist"));
    Files::setAssetRoot(ASSETS_FOLDER);
    LMLocalizedString::clearCache();
}

void JavaCallsGame::expectAnswersToTheGame() {
    bool agreed = false;
    auto* alert = LMSystemAlert::create("Title", "Text");
    alert->addButton("no", nullptr);
    alert->addButton("yes 😀", [&](LMSystemAlert*, LMSystemAlertButton*) { agreed = true; });
    takeCalls();
    alert->show();
    int id = -1;
    const std::string heard = takeCalls().at(0);
    std::sscanf(heard.c_str(), "%*s %d", &id);
    EXPECT_EQ("Lumaro2D/Utility/LMSystemAlertHelper.showAlert " + std::to_string(id) + " Title Text [no, yes 😀]", heard);
    callGame("Lumaro2D/Utility/LMSystemAlertHelper", "jniAlertCallback", id, 1);
    EXPECT_TRUE(agreed);

    bool reviewed = false;
    LMInAppReview::tryToShow([&] { reviewed = true; });
    callGame("Lumaro2D/Utility/LMInAppReview", "jniInAppReviewCompleted");
    EXPECT_TRUE(reviewed);

    EXPECT_EQ(0, hear(kFirebaseConfigCallbackEventDidUpdate, [&] {
        callGame("Analysis/Firebase/FirebaseConfig", "jniFirebaseConfigUpdateCompleted", true);
    }));
    EXPECT_TRUE(FirebaseConfig::isUpdated());

    callGame("Lumaro2D/Utility/LMAppHelper", "jniExitGame");
    EXPECT_TRUE(Director::hasEnded());
}

void JavaCallsGame::expectSilence() {
    SoundManager::preloadEffects();
    EXPECT_TRUE(AudioEngineExt::isActive());
    callGame("Sound/SoundEngine", "jniResignActive");
    EXPECT_FALSE(AudioEngineExt::isActive());
    callGame("Sound/SoundEngine", "jniResumeActvie");
    EXPECT_TRUE(AudioEngineExt::isActive());
}

void JavaCallsGame::expectPurchases() {
    const char* store = "IAP/IAPManager";
    EXPECT_TRUE(callGame<bool>(store, "jniIsConsumableProduct", "gems"));
    EXPECT_EQ(0, hear(kIAPCallbackEventUpdateAllPricesCompleted, [&] {
        callGame(store, "jniUpdateAllPricesSuccess", Texts{"gems", "lives"}, Texts{"5 😀"});
    }));
    EXPECT_EQ("5 😀", IAPManager::sharedInstance()->getProduct("gems")->getPrice());
    EXPECT_EQ(0, hear(kIAPCallbackEventUpdateAllPricesFailed, [&] { callGame(store, "jniUpdateAllPricesFailed"); }));

    Texts paid;
    LMEventCenter::sharedInstance()->addListener(kIAPCallbackEventPurchaseCompleted, &listener, [&](LMEvent* event) {
        auto* transaction = dynamic_cast<IAPTransaction*>(event->getUserData());
        paid.push_back(std::to_string(transaction->getQuantity()) + " " + transaction->getProductIdentifier() + ", order "
                       + transaction->getTransactionID()->getString());
    });
    takeCalls();
    callGame(store, "jniPurchaseCompleted", "gems", "A", true);
    callGame(store, "jniPurchaseCompletedQuantity", "lives", "B", 3, false);
    callGame(store, "jniPurchaseCompletedMutiProducts", Texts{"gems", "lives"}, "C", 2, false);
    EXPECT_EQ((Texts{"1 gems, order A", "3 lives, order B", "2 gems, order C", "2 lives, order C-1"}), paid);
    EXPECT_EQ(Texts{"IAP/IAPManager.staticShowAlertPurchaseSuccess "}, takeCalls());

    // The call fails when the order can't be saved, so that the store reports it again. The player still gets the
    // product only once, even when the order has no number.
    const auto isTaken = [&](const Texts& products, const std::string& order) {
        return JavaBridge::tryCall(store, "jniPurchaseCompletedMutiProducts", products, order, 1, false);
    };
    for (const char* order : {"D", ""}) {
        paid.clear();
        Disk::unwritableFile = FileConfig::getAppDataFilePath();    // the disk is full
        EXPECT_FALSE(isTaken({"gems"}, order));
        Disk::unwritableFile.clear();
        Disk::failsFolderFlush = true;                              // the file could be lost if the phone loses power
        EXPECT_FALSE(isTaken({"gems"}, order));
        Disk::failsFolderFlush = false;
        EXPECT_TRUE(isTaken({"gems"}, order));
        EXPECT_EQ(1, paid.size());
    }
    EXPECT_TRUE(isTaken({"gems"}, ""));             // once saved, the same call is a new order
    EXPECT_EQ(2, paid.size());
    const Texts unknown{"gems", "of a later version"};
    EXPECT_FALSE(isTaken(unknown, "E"));
    EXPECT_EQ(3, paid.size());
    EXPECT_FALSE(isTaken(unknown, ""));             // without a number all products must be known
    EXPECT_EQ(3, paid.size());
    Texts said = log.take();
    std::erase(said, "The purchase of product 101 failed: ProductRewarded");
    EXPECT_EQ((Texts{"Warning: IAP/IAPManager.jniPurchaseCompletedMutiProducts threw an exception",
                     "Warning: no product of a later version for a paid order"}), said);

    EXPECT_EQ(0, hear(kIAPCallbackEventPurchaseFailed, [&] { callGame(store, "jniPurchaseFailed", "gems", 4); }));
    EXPECT_EQ(Texts{"The purchase of product 101 failed: ConnectionFailed"}, log.take());
    EXPECT_EQ(0, hear(kIAPCallbackEventPurchaseDeferred, [&] { callGame(store, "jniPurchasePending"); }));
}

TEST_F(JavaCallsGame, ThroughEveryExport) {
    expectAdEvents();
    expectIdentifiers();
    expectTexts();
    expectAnswersToTheGame();
    expectSilence();
    expectPurchases();
    called.insert({"JNI_OnLoad", "SDL_main", kToGameThread});
    EXPECT_EQ(listExports(), called);
}

namespace {
// A player who has seen the story's beginning, so that the main screen comes first.
class JavaRunsGame : public JavaHost {
protected:
    JavaRunsGame() {
        Window::choose(Window::Mode::NoGraphics, {1280, 720});
        LMDateOnline::setServers({});
        user()->getScenarioData()->setScenarioPlayed(ScenarioID(1));
        DataManager::saveDataManager();
        restart();
        takeCalls();
    }

    static void expectLaunchCalls() {
        Texts calls = takeCalls();
        std::erase_if(calls, [](const std::string& call) { return call.starts_with("Lumaro2D/") || call.starts_with("Ads/"); });
        const Texts expected{"Analysis/Firebase/FirebaseManager.staticInit",
                             "Analysis/Firebase/FirebaseConfig.update",
                             "Analysis/ThinkingAnalytics/TAManager.appLaunch false 1 1 0",
                             "IAP/IAPManager.staticInit",
                             "IAP/IAPManager.staticUpdateAllPrices [jewels_1, jewels_2, ",
                             "IAP/IAPManager.staticSetSystemAlert 3"};
        ASSERT_EQ(expected.size(), calls.size());
        for (size_t i = 0; i < calls.size(); ++i) EXPECT_TRUE(calls[i].starts_with(expected[i])) << calls[i];
    }

    static bool isMusicHeard() { return SoundEngine::sharedInstance()->isPlayingBackground(); }

    void leaveAndReturn(AppDelegate& game) {
        EXPECT_TRUE(isMusicHeard());
        callGame("Sound/SoundEngine", "jniResignActive");           // the phone rings
        EXPECT_FALSE(isMusicHeard());
        callGame("Sound/SoundEngine", "jniResumeActvie");
        EXPECT_TRUE(isMusicHeard());

        game.onBackground();
        EXPECT_FALSE(isMusicHeard());
        EXPECT_FALSE(Director::isLoopRunning());
        game.onForeground();
        EXPECT_TRUE(isMusicHeard());
        EXPECT_TRUE(Director::isLoopRunning());
    }
};
}  // namespace

TEST_F(JavaRunsGame, FromLaunchToEnd) {
    AppDelegate game;
    Application::callBetweenFrames([&] {
        for (int frame = 0; frame < 180; ++frame) Director::step(1 / 60.0f);
        expectLaunchCalls();
        ASSERT_FALSE(Director::isInTransition());
        EXPECT_TRUE(dynamic_cast<BuildMainLayer*>(Director::getScene()->getChildren().at(0)));
        leaveAndReturn(game);

        user()->getCoinData()->reward(70, true);
        game.onBackground();
        callGame("Lumaro2D/Utility/LMAppHelper", "jniExitGame");
    });
    EXPECT_EQ(0, game.run());
    restart();
    EXPECT_EQ(70, user()->getCoinData()->getCoinsReal());
}

TEST_F(JavaRunsGame, WhileTheHostAnswersFromOtherThreads) {
    const char* end = "Java_Lumaro2D_Utility_LMAppHelper_jniExitGame";
    Texts functions;
    for (const std::string& name : listExports()) {
        if (name.starts_with("Java_") && name != kToGameThread && name != end) functions.push_back(name);
    }
    functions.push_back(end);
    AppDelegate game;
    Application::callBetweenFrames([&] {
        for (int frame = 0; frame < 180; ++frame) Director::step(1 / 60.0f);
        JavaBridge::call("Host/Answers", "send", functions, 20);
    });
    EXPECT_EQ(0, game.run());
    EXPECT_EQ(Texts{}, JavaBridge::call<Texts>("Host/Answers", "takeFaults"));
    log.take();
}

namespace {
class OneFrame : public Application {
    bool onLaunch() override {
        Window::create("test");
        Director::setScene(Scene::create());
        callBetweenFrames(Director::end);
        return true;
    }
};
}  // namespace

TEST_F(JavaRunsGame, WithoutAnswersToTheGameBefore) {
    OneFrame().run();
    bool isKept = false;
    InputQueue::call([&] { isKept = true; });
    JavaBridge::call("Host/Answers", "sendLate");
    OneFrame().run();
    EXPECT_TRUE(isKept);
    EXPECT_EQ(Texts{}, takeCalls());
}
