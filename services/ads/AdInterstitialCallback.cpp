#include "services/ads/AdInterstitialCallback.h"

#include "framework/events/LMEventCenter.h"
#include "framework/values/LMNumber.h"

using namespace lumaro2d;

static void post(const char* event, AdInterstitialPlatform platform) {
    LMEventCenter::sharedInstance()->postEvent(event, LMNumber::create(int(platform)));
}

void AdInterstitialCallback::adInterstitialDidCache(AdInterstitialPlatform platform) {
    post(kAdInterstitialCallbackEventDidCache, platform);
}

void AdInterstitialCallback::adInterstitialDidShow(AdInterstitialPlatform platform) {
    post(kAdInterstitialCallbackEventDidShow, platform);
}

void AdInterstitialCallback::adInterstitialDidDismiss(AdInterstitialPlatform platform) {
    post(kAdInterstitialCallbackEventDidDismiss, platform);
}
