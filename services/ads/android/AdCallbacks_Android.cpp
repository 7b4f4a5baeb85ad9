// What the Java classes "Ads/AdManager" and "Ads/AdBanner" call.

#include <jni.h>

#include "engine/platform/GameThread.h"
#include "services/ads/AdBannerCallback.h"
#include "services/ads/AdConsentCallback.h"
#include "services/ads/AdInterstitialCallback.h"
#include "services/ads/AdManager.h"
#include "services/ads/AdVideoCallback.h"

using engine::GameThread;

extern "C" {

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoCompleted(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdVideoCallback::adVideoCompleted(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidCache(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdVideoCallback::adVideoDidCache(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidCacheFailed(JNIEnv*, jclass) {
    GameThread::act([&] { AdVideoCallback::adVideoDidCacheFailed(); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidShow(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdVideoCallback::adVideoDidShow(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidShowFailed(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdVideoCallback::adVideoDidShowFailed(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidDismiss(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidCache(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdInterstitialCallback::adInterstitialDidCache(AdInterstitialPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidShow(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdInterstitialCallback::adInterstitialDidShow(AdInterstitialPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidDismiss(JNIEnv*, jclass, jint network) {
    GameThread::act([&] { AdInterstitialCallback::adInterstitialDidDismiss(AdInterstitialPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdANRRateDetected(JNIEnv*, jclass, jint rate) {
    GameThread::act([&] { AdManager::adANRRateDetected(AdUserANRRate(rate)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdANRRateDetectedIronSource(JNIEnv*, jclass, jint rate) {
    GameThread::act([&] { AdManager::adANRRateDetectedIronSource(AdUserANRRate(rate)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentDidCache(JNIEnv*, jclass) {
    GameThread::act([&] { AdConsentCallback::adConsentUMPDidCache(); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentUMPUpdateAlertDidCache(JNIEnv*, jclass) {
    GameThread::act([&] { AdConsentCallback::adConsentUMPUpdateAlertDidCache(); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentDidObtain(JNIEnv*, jclass, jint status) {
    GameThread::act([&] { AdConsentCallback::adConsentUMPDidObtain(UMPStatus(status)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentShowFailed(JNIEnv*, jclass) {
    GameThread::act([&] { AdConsentCallback::adConsentUMPShowFailed(); });
}

JNIEXPORT void JNICALL Java_Ads_AdBanner_jniAdBannerWillDisplay(JNIEnv*, jclass, jfloat pixels) {
    GameThread::act([&] {
        AdBannerCallback::adBannerDidGetHeight(pixels);
        AdBannerCallback::adBannerWillDisplay();
    });
}

JNIEXPORT void JNICALL Java_Ads_AdBanner_jniAdBannerWillDismiss(JNIEnv*, jclass) {
    GameThread::act([&] { AdBannerCallback::adBannerWillDismiss(); });
}

}  // extern "C"
