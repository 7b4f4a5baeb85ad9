#include "services/save/AppInfo.h"

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "framework/platform/LMAppHelper.h"
#include "framework/values/LMString.h"
#include "framework/values/LMVersion.h"
#include "services/ads/AdManager.h"
#include "services/save/AppRate.h"
#include "services/save/ChangeField.h"
#include "services/save/LocalDay.h"

using namespace engine;
using namespace lumaro2d;

static constexpr double kDay = 86400;

// A new installation has something to save at once.
AppInfo::AppInfo() : version(LMString::create("")), firstLaunchDate(Clock::now()) { dataChanged(); }
AppInfo::~AppInfo() = default;

void AppInfo::encodeWithCoder(LMCoder* coder) {
    coder->encodeLMStringForKey(version, "0");
    if (adRemoved) coder->encodeBoolForKey(true, "1");
    if (firstLaunchDate != 0) coder->encodeDoubleForKey(firstLaunchDate, "2");
    if (privacyAccepted) coder->encodeBoolForKey(true, "3");
    if (privacyDate != 0) coder->encodeDoubleForKey(privacyDate, "4");
    coder->encodeObjectForKey(appRate, "5");
    if (adMob.rate != 0) coder->encodeIntForKey(adMob.rate, "6");
    if (adMob.detected != 0) coder->encodeDoubleForKey(adMob.detected, "8");
    if (adSuccessCached) coder->encodeBoolForKey(true, "9");
    if (ironSource.rate != 0) coder->encodeIntForKey(ironSource.rate, "7");
    if (ironSource.detected != 0) coder->encodeDoubleForKey(ironSource.detected, "a");
    if (autoPopupConsentTimes != 0) coder->encodeIntForKey(autoPopupConsentTimes, "b");
    if (lastConsentDate != 0) coder->encodeDoubleForKey(lastConsentDate, "c");
    if (umpStatus != 0) coder->encodeIntForKey(umpStatus, "d");
}

void AppInfo::initWithCoder(LMCoder* coder) {
    firstLaunch = false;
    version = coder->decodeStringForKey("0", LMString::create(""));
    adRemoved = coder->decodeBoolForKey("1");
    firstLaunchDate = coder->decodeDoubleForKey("2");
    privacyAccepted = coder->decodeBoolForKey("3");
    privacyDate = coder->decodeDoubleForKey("4");
    adMob = {AdUserANRRate(coder->decodeIntForKey("6")), coder->decodeDoubleForKey("8")};
    adSuccessCached = coder->decodeBoolForKey("9");
    ironSource = {AdUserANRRate(coder->decodeIntForKey("7")), coder->decodeDoubleForKey("a")};
    autoPopupConsentTimes = coder->decodeIntForKey("b");
    lastConsentDate = coder->decodeDoubleForKey("c");
    umpStatus = UMPStatus(coder->decodeIntForKey("d"));

    appRate = nullptr;
    if (auto* rate = coder->decodeObjectForKey("5")) getAppRate()->initWithCoder(rate);
}

bool AppInfo::isCoderNeed() { return LMCoding::isCoderNeed() || (appRate && appRate->isCoderNeed()); }

void AppInfo::coderCompleted() {
    LMCoding::coderCompleted();
    if (appRate) appRate->coderCompleted();
}

LMVersion* AppInfo::localAppVersion() { return LMVersion::create(localAppVersionStr()); }
std::string AppInfo::localAppVersionStr() { return version->getString(); }
LMVersion* AppInfo::currentAppVersion() { return LMVersion::create(currentAppVersionStr()); }
std::string AppInfo::currentAppVersionStr() { return LMAppHelper::appVersion(); }

bool AppInfo::updateVersion() {
    const std::string before = localAppVersionStr(), running = currentAppVersionStr();
    if (running.empty() || before == running) return false;     // `running` is empty when the host doesn't answer
    version = LMString::create(running);
    dataChanged();
    return !before.empty();
}

bool AppInfo::isFirstLaunchDay() { return firstLaunchDate != 0 && LocalDay::isSame(Clock::now(), firstLaunchDate); }
void AppInfo::setIsAdRemoved(bool removed) { changeField(this, adRemoved, removed); }
void AppInfo::setIsAdSuccessCached(bool cached) { changeField(this, adSuccessCached, cached); }

void AppInfo::acceptPrivacyConsent() {
    if (privacyAccepted) return;
    privacyAccepted = true;
    privacyDate = Clock::now();
    dataChanged();
}

void AppInfo::resetAcceptPrivacyConsent() { changeField(this, privacyAccepted, false); }

void AppInfo::didUMPConsentObtain(UMPStatus status) {
    if (lastConsentDate == 0) changeField(this, lastConsentDate, Clock::now());
    changeField(this, umpStatus, status);
}

bool AppInfo::shouldAutoPopupUMPConsent() {
    if (autoPopupConsentTimes > 3) return false;
    if (lastConsentDate > 0) {
        const double pause = autoPopupConsentTimes < 1 ? kDay : 3 * kDay;
        if (Clock::now() - lastConsentDate < pause) return false;
    }
    return AdManager::isUMPConsentRejectedAndReadyAgain();
}

void AppInfo::addAutoPopupUMPConsentTimes() {
    ++autoPopupConsentTimes;
    lastConsentDate = Clock::now();
    dataChanged();
}

AppRate* AppInfo::getAppRate() {
    if (!appRate) appRate = RefPtr<AppRate>::adopt(new AppRate());
    return appRate;
}

void AppInfo::detected(ANRRecord& record, AdUserANRRate rate) {
    changeField(this, record.rate, rate);
    if (rate == kAdUserANRRateTooHigh) changeField(this, record.detected, Clock::now());
}

void AppInfo::detectedUserANRRate(AdUserANRRate rate) { detected(adMob, rate); }
void AppInfo::detectedUserANRRateIronSource(AdUserANRRate rate) { detected(ironSource, rate); }

bool AppInfo::isANRUser() const {
    return adMob.rate == kAdUserANRRateTooHigh || ironSource.rate == kAdUserANRRateTooHigh;
}
