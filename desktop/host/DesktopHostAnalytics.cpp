#include "desktop/host/DesktopHost.h"

#include <ctime>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "services/analytics/FirebaseConfig.h"

using namespace engine;
using namespace lumaro2d;

static constexpr double kFetchSeconds = 0.5;

// The remote configuration when no file is given. The race and the treasure challenge are off unless it names them.
static std::string describeUsualValues(const std::string& appVersion) {
    static constexpr double kTreasureSeconds = 30 * 86400;
    const std::time_t end = std::time_t(Clock::now() + kTreasureSeconds);
    char day[16];
    std::strftime(day, sizeof day, "%Y-%m-%d", std::gmtime(&end));
    return R"({"race_challenge_enable": true, "tc_end_date": ")" + appVersion + "," + day + "\"}";
}

// Nobody evaluates the events here.
void DesktopHost::answerForAnalytics() {
    static constexpr const char* kEvents = "Analysis/ThinkingAnalytics/TAManager";
    answer(kEvents, "appLaunch", [](bool, int, int, int) {});
    answer(kEvents, "levelEnd", [](int, int, int, int, int, int, int, int, int, int, int) {});
    answer(kEvents, "tcLevelEnd", [](int, int, int, int, int, int, int, int, int, int, int, int) {});
    answer(kEvents, "pay", [](int, bool, float, int, int, int, int, int, int) {});
    answer(kEvents, "videoAdCompleted", [](int, int, int) {});
    answer(kEvents, "diamondChanged", [](bool, int, int, int) {});
    answer(kEvents, "roomCompleted", [](int, int, int) {});
    answer(kEvents, "raceBegin", [](int, int, int) {});
    answer(kEvents, "raceEnd", [](int, int, int, int) {});
    answer(kEvents, "abTestStart", [](int) {});
    answer(kEvents, "setUserPropertyInt", [](std::string, int) {});
}

void DesktopHost::answerForRemoteConfig() {
    answer("Analysis/Firebase/FirebaseManager", "staticInit", [] {});

    static constexpr const char* kConfig = "Analysis/Firebase/FirebaseConfig";
    answer(kConfig, "update", [this] { later(kFetchSeconds, [this] { readRemoteConfig(); }); });
    answer(kConfig, "getStringForKey", [this](std::string key) {
        return remoteValues ? remoteValues->getStringForKey(key) : std::string();
    });
    answer(kConfig, "getBoolForKey", [this](std::string key) {
        return remoteValues && remoteValues->getBoolForKey(key);
    });
    answer(kConfig, "getLongForKey", [this](std::string key) {
        return remoteValues ? remoteValues->getInt64ForKey(key) : int64_t{0};
    });
    answer(kConfig, "getDoubleForKey", [this](std::string key) {
        return remoteValues ? remoteValues->getDoubleForKey(key) : 0.0;
    });
}

void DesktopHost::readRemoteConfig() {
    const std::string& file = settings.remoteConfig;
    remoteValues = file.empty() ? LMJson::parseJson(describeUsualValues(settings.appVersion), false) : LMJson::parseFile(file);
    if (!remoteValues) Log::write("Warning: no remote configuration in %s", file.c_str());
    FirebaseConfig::callbackUpdateCompleted(remoteValues);
}
