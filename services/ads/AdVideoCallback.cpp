#include "services/ads/AdVideoCallback.h"

#include "framework/events/LMEventCenter.h"
#include "framework/values/LMNumber.h"
#include "services/save/AppInfo.h"
#include "services/save/DataManager.h"

using namespace lumaro2d;

static void post(const char* event, AdVideoPlatform platform) {
    LMEventCenter::sharedInstance()->postEvent(event, LMNumber::create(int(platform)));
}

void AdVideoCallback::adVideoCompleted(AdVideoPlatform platform) { post(kAdVideoCallbackEventCompleted, platform); }

void AdVideoCallback::adVideoDidCache(AdVideoPlatform platform) {
    DataManager::sharedAppInfo()->setIsAdSuccessCached(true);
    post(kAdVideoCallbackEventDidCache, platform);
}

void AdVideoCallback::adVideoDidCacheFailed() {
    LMEventCenter::sharedInstance()->postEvent(kAdVideoCallbackEventDidCacheFailed);
}

void AdVideoCallback::adVideoDidShow(AdVideoPlatform platform) { post(kAdVideoCallbackEventDidShow, platform); }

void AdVideoCallback::adVideoDidShowFailed(AdVideoPlatform platform) {
    post(kAdVideoCallbackEventDidShowFailed, platform);
}

void AdVideoCallback::adVideoDidDismiss(AdVideoPlatform platform) { post(kAdVideoCallbackEventDidDismiss, platform); }
