#include "desktop/host/DesktopHost.h"

#include <memory>

#include <SDL_locale.h>
#include <SDL_stdinc.h>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/platform/DeviceInfo.h"
#include "engine/scene/Director.h"
#include "engine/scene/Scheduler.h"
#include "framework/date/LMDateOnline.h"
#include "framework/json/LMJsonObject.h"
#include "framework/platform/android/LMSystemAlertHelper_Android.h"

using namespace engine;
using namespace lumaro2d;

static constexpr const char* kTime = "time";
static constexpr size_t kMaxCalls = 1000;           // the latest calls that are kept until a test takes them

static HttpServer::Reply tellTime(const std::string&) {
    return {R"({"servertimestamp": )" + std::to_string(int64_t(Clock::now() * 1000)) + "}"};
}

DesktopHost::DesktopHost() : timeServer(tellTime) {
    answerForApp();
    answerForDevice();
    answerForAds();
    answerForConsent();
    answerForAnalytics();
    answerForRemoteConfig();
    answerForStore();
    answerForTime();
    Scheduler::schedule(this, kTime, 0, [this](float dt) { step(dt); });
}

DesktopHost::~DesktopHost() {
    Scheduler::unschedule(this, kTime);
    JavaBridge::clear();
}

std::vector<std::string> DesktopHost::takeCalls() { return std::exchange(calls, {}); }

void DesktopHost::note(std::string call, const std::vector<std::string>& args) {
    for (const std::string& arg : args) call += " " + arg;
    if (listener) listener(call);
    if (calls.size() == kMaxCalls) calls.erase(calls.begin());
    calls.push_back(call);
}

std::string DesktopHost::toText(const std::vector<std::string>& texts) {
    std::string all = "[";
    for (const std::string& text : texts) all += (all.size() > 1 ? ", " : "") + text;
    return all + "]";
}

void DesktopHost::later(double seconds, std::function<void()> action) {
    plans.emplace(now + seconds, std::move(action));
}

void DesktopHost::step(float dt) {
    now += dt;
    while (!plans.empty() && plans.begin()->first <= now) plans.extract(plans.begin()).mapped()();
}

// Logs what a device would show outside of the game.
static void tell(const std::string& what) { Log::write("Host: %s", what.c_str()); }

void DesktopHost::answerForApp() {
    static constexpr const char* kApp = "Lumaro2D/Utility/LMAppHelper";
    answer(kApp, "getAppVersion", [this] { return settings.appVersion; });
    answer(kApp, "getAppName", [this] { return settings.appName; });
    answer(kApp, "openInAppUrl", [](std::string url) { DeviceInfo::openUrl(url); });
    answer(kApp, "showStoreRate", [] { tell("the store, to rate this app"); });
    answer(kApp, "showStore", [](std::string app, std::string) { tell("the store, at " + app); });
    answer(kApp, "showContactEmail", [](std::string address, std::string subject, std::string) {
        tell("a letter to " + address + ": " + subject);
    });
    answer(kApp, "isInstalledApp", [](std::string) { return false; });
    answer(kApp, "openInstalledApp", [](std::string scheme) { tell("the app " + scheme); });
    answer(kApp, "exitGame", [] { Director::end(); });

    // Without the store's form for a review the game shows its own.
    static constexpr const char* kReview = "Lumaro2D/Utility/LMInAppReview";
    answer(kReview, "isSupportInAppReview", [] { return false; });
    answer(kReview, "prepare", [] {});
    answer(kReview, "tryToShow", [] { return false; });

    answer("Lumaro2D/Utility/LMSystemMessageHelper", "showMessage", [](std::string message) { tell(message); });
    answer("Lumaro2D/Utility/LMSystemAlertHelper", "showAlert",
           [this](int id, std::string title, std::string message, std::vector<std::string> buttons) {
        tell(title + ": " + message + " " + toText(buttons));
        later(0, [this, id] { LMSystemAlertHelper_Android::alertCallback(id, settings.alertButton); });
    });
}

// True where Chinese is written in its traditional form.
static bool isTraditionalChinese() {
    const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
    const std::string country = locales && locales->country ? locales->country : "";
    return country == "TW" || country == "HK" || country == "MO";
}

void DesktopHost::answerForDevice() {
    static constexpr const char* kDevice = "Lumaro2D/Utility/LMDeviceHelper";
    answer(kDevice, "isChineseTraditionalSystem", isTraditionalChinese);
    answer(kDevice, "isAndroidCutoutEnabled", [] { return false; });
    answer(kDevice, "getSafeInsets", [] { return std::vector<int>(4); });
    answer(kDevice, "getDeviceFPS", [] { return 60.0f; });
    answer(kDevice, "getSDKVersion", [] { return 34; });
}

void DesktopHost::answerForTime() {
    answer("Lumaro2D/Date/LMDateBoot", "getSystemRealUpTime", [] { return Clock::sinceBoot(); });
    LMDateOnline::setServers({"http://" + timeServer.getAddress()});
}
