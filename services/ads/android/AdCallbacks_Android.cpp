// What the Java classes "Ads/AdManager" and "Ads/AdBanner" call, on the main thread.

#include <jni.h>

#include "services/ads/AdBannerCallback.h"
#include "services/ads/AdConsentCallback.h"
#include "services/ads/AdInterstitialCallback.h"
#include "services/ads/AdManager.h"
#include "services/ads/AdVideoCallback.h"

extern "C" {

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoCompleted(JNIEnv*, jclass, jint network) {
    AdVideoCallback::adVideoCompleted(AdVideoPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidCache(JNIEnv*, jclass, jint network) {
    AdVideoCallback::adVideoDidCache(AdVideoPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidCacheFailed(JNIEnv*, jclass) {
    AdVideoCallback::adVideoDidCacheFailed();
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidShow(JNIEnv*, jclass, jint network) {
    AdVideoCallback::adVideoDidShow(AdVideoPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidShowFailed(JNIEnv*, jclass, jint network) {
    AdVideoCallback::adVideoDidShowFailed(AdVideoPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdVideoDidDismiss(JNIEnv*, jclass, jint network) {
    AdVideoCallback::adVideoDidDismiss(AdVideoPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidCache(JNIEnv*, jclass, jint network) {
    AdInterstitialCallback::adInterstitialDidCache(AdInterstitialPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidShow(JNIEnv*, jclass, jint network) {
    AdInterstitialCallback::adInterstitialDidShow(AdInterstitialPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdInterstitialDidDismiss(JNIEnv*, jclass, jint network) {
    AdInterstitialCallback::adInterstitialDidDismiss(AdInterstitialPlatform(network));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdANRRateDetected(JNIEnv*, jclass, jint rate) {
    AdManager::adANRRateDetected(AdUserANRRate(rate));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdANRRateDetectedIronSource(JNIEnv*, jclass, jint rate) {
    AdManager::adANRRateDetectedIronSource(AdUserANRRate(rate));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentDidCache(JNIEnv*, jclass) {
    AdConsentCallback::adConsentUMPDidCache();
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentUMPUpdateAlertDidCache(JNIEnv*, jclass) {
    AdConsentCallback::adConsentUMPUpdateAlertDidCache();
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentDidObtain(JNIEnv*, jclass, jint status) {
    AdConsentCallback::adConsentUMPDidObtain(UMPStatus(status));
}

JNIEXPORT void JNICALL Java_Ads_AdManager_jniAdConsentShowFailed(JNIEnv*, jclass) {
    AdConsentCallback::adConsentUMPShowFailed();
}

JNIEXPORT void JNICALL Java_Ads_AdBanner_jniAdBannerWillDisplay(JNIEnv*, jclass, jfloat pixels) {
    AdBannerCallback::adBannerDidGetHeight(pixels);
    AdBannerCallback::adBannerWillDisplay();
}

JNIEXPORT void JNICALL Java_Ads_AdBanner_jniAdBannerWillDismiss(JNIEnv*, jclass) {
    AdBannerCallback::adBannerWillDismiss();
}

}  // extern "C"
