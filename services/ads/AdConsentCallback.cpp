#include "services/ads/AdConsentCallback.h"

#include "framework/events/LMEventCenter.h"
#include "services/analytics/TAManager.h"
#include "services/analytics/TATypes.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"

using namespace lumaro2d;

static void post(const char* event) { LMEventCenter::sharedInstance()->postEvent(event); }

void AdConsentCallback::adConsentUMPDidCache() { post(kAdConsentCallbackEventUMPDidCache); }
void AdConsentCallback::adConsentUMPUpdateAlertDidCache() { post(kAdConsentCallbackEventUMPUpdateAlertDidCache); }
void AdConsentCallback::adConsentUMPShowFailed() { post(kAdConsentCallbackEventUMPShowFailed); }

void AdConsentCallback::adConsentUMPDidObtain(UMPStatus status) {
    auto* info = DataManager::sharedAppInfo();
    const UMPStatus before = info->getUMPStatus();
    info->didUMPConsentObtain(status);
    post(kAdConsentCallbackEventUMPDidObtain);
    if (status != before) TAManager::setUserPropertyInt(TAUserProperty::kUserPropertyNameUMPConsent, status);
}

void AdConsentCallback::adConsentATTDidObtain() { post(kAdConsentCallbackEventATTDidObtain); }
