#include "framework/platform/LMAppHelper.h"

#include <utility>

#include "engine/platform/DeviceInfo.h"
#include "framework/BuildSettings.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/platform/android/LMAppHelper_Android.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
std::string localized(const char* key) {
    return LMLocalizedString::sharedInstance()->getLocalizedString(key)->getString();
}
}  // namespace

std::string LMAppHelper::appVersion() { return LMAppHelper_Android::appVersion(); }

std::string LMAppHelper::appName() { return LMAppHelper_Android::appName(); }

void LMAppHelper::openUrl(const std::string& url) { engine::DeviceInfo::openUrl(url); }

void LMAppHelper::openInAppUrl(const std::string& url) { LMAppHelper_Android::openInAppUrl(url); }

void LMAppHelper::showStoreRate() { LMAppHelper_Android::showStoreRate(); }

void LMAppHelper::showStore(const std::string& appId, const std::string& marketId) {
    LMAppHelper_Android::showStore(appId, marketId);
}

void LMAppHelper::showContactEmail() {
    const std::string subject = appName() + " Android V" + appVersion() + localized("Support");
    const std::string body = localized("SupportMessage") + "\n\n\n\n" + localized("SupportMessageKeep");
    LMAppHelper_Android::showContactEmail(kContactEmail, subject, body);
}

bool LMAppHelper::isInstalledApp(const std::string& scheme) { return LMAppHelper_Android::isInstalledApp(scheme); }

void LMAppHelper::openInstalledApp(const std::string& scheme) { LMAppHelper_Android::openInstalledApp(scheme); }

static bool exitRequested = false;

void LMAppHelper::didLaunch() { exitRequested = false; }

void LMAppHelper::exitGame() {
    if (!std::exchange(exitRequested, true)) LMAppHelper_Android::exitGame();
}

std::string Lumaro2DVersion() { return "Lumaro2D 1.3.0"; }

}  // namespace lumaro2d
