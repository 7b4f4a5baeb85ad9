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
    GameThread::runOrThrow([&] { AdVideoCallback::adVideoCompleted(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidCache(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdVideoCallback::adVideoDidCache(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidCacheFailed(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { AdVideoCallback::adVideoDidCacheFailed(); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidShow(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdVideoCallback::adVideoDidShow(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidShowFailed(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdVideoCallback::adVideoDidShowFailed(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidDismiss(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidCache(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdInterstitialCallback::adInterstitialDidCache(AdInterstitialPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidShow(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdInterstitialCallback::adInterstitialDidShow(AdInterstitialPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidDismiss(JNIEnv*, jclass, jint network) {
    GameThread::runOrThrow([&] { AdInterstitialCallback::adInterstitialDidDismiss(AdInterstitialPlatform(network)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdANRRateDetected(JNIEnv*, jclass, jint rate) {
    GameThread::runOrThrow([&] { AdManager::adANRRateDetected(AdUserANRRate(rate)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdANRRateDetectedIronSource(JNIEnv*, jclass, jint rate) {
    GameThread::runOrThrow([&] { AdManager::adANRRateDetectedIronSource(AdUserANRRate(rate)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentDidCache(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { AdConsentCallback::adConsentUMPDidCache(); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentUMPUpdateAlertDidCache(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { AdConsentCallback::adConsentUMPUpdateAlertDidCache(); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentDidObtain(JNIEnv*, jclass, jint status) {
    GameThread::runOrThrow([&] { AdConsentCallback::adConsentUMPDidObtain(UMPStatus(status)); });
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentShowFailed(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { AdConsentCallback::adConsentUMPShowFailed(); });
}

JNIEXPORT void JNICALL Java_Ads_AdBanner_jniAdBannerWillDisplay(JNIEnv*, jclass, jfloat pixels) {
    GameThread::runOrThrow([&] {
        AdBannerCallback::adBannerDidGetHeight(pixels);
        AdBannerCallback::adBannerWillDisplay();
    });
}

JNIEXPORT void JNICALL Java_Ads_AdBanner_jniAdBannerWillDismiss(JNIEnv*, jclass) {
    GameThread::runOrThrow([&] { AdBannerCallback::adBannerWillDismiss(); });
}

}  // extern "C"
