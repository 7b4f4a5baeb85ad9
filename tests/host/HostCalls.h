#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Value.h"
#include "engine/platform/JavaBridge.h"
#include "framework/date/android/LMDateBoot_Android.h"
#include "framework/platform/LMSystemAlert.h"
#include "framework/platform/android/LMAppHelper_Android.h"
#include "framework/platform/android/LMDeviceHelper_Android.h"
#include "framework/platform/android/LMInAppReview_Android.h"
#include "framework/platform/android/LMSystemMessageHelper_Android.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "services/ads/android/AdManager_Android.h"
#include "services/analytics/TAEventDiamonds.h"
#include "services/analytics/TAEventLevel.h"
#include "services/analytics/TAEventPay.h"
#include "services/analytics/TAEventRace.h"
#include "services/analytics/TAEventRoom.h"
#include "services/analytics/TAEventVideoAd.h"
#include "services/analytics/TAManager.h"
#include "services/analytics/android/FirebaseConfig_Android.h"
#include "services/analytics/android/FirebaseManager_Android.h"
#include "services/save/ABTestData.h"
#include "store/iap/IAPProduct.h"

// One call that the game makes of its host.
struct HostCall {
    template <class Function>
    HostCall(std::string heard, std::string answer, Function function)
        : heard(std::move(heard)), answer(std::move(answer)), run([function] {
              if constexpr (std::is_void_v<std::invoke_result_t<Function>>) {
                  function();
                  return std::string();
              } else {
                  return engine::Value(function()).asString();
              }
          }) {}

    std::string heard;                          // by the host: class, method and arguments
    std::string answer;                         // that the host can give; empty for a method without one
    std::function<std::string()> run;           // gives the answer as the game received it

    std::string getMethod() const { return heard.substr(0, heard.find(' ')); }
};

inline TAEventLevel* makeLevelEvent(TALevelType type) {
    auto* event = TAEventLevel::create(type, 17);
    event->playOnDisplay(false);
    event->playOnDisplay(true);
    event->playOnDisplay(true);
    event->playOn();
    event->playOnFree(kTAPlayOnFreeVideo);
    event->addUsedDiamonds(900);
    event->setEndStatus(kTALevelWon);
    event->setShuffle(5);
    event->setTCJoinNum(7);
    event->setTCRound(8);
    return event;
}

// Three of a product for half a dollar that gives 100 jewels.
inline TAEventPay* makePayEvent() {
    using namespace lumaro2d;
    auto* jewels = LMDictionary::create();
    jewels->set(LMNumber::create(100), "2");
    auto* cfg = LMDictionary::create();
    cfg->set(LMNumber::create(101), "ID");
    cfg->set(LMNumber::create(0.5f), "PriceUSD");
    cfg->set(LMArray::create(jewels), "Rewards");
    const auto product = engine::RefPtr<IAPProductCfg>::adopt(new IAPProductCfg(cfg));
    auto* event = TAEventPay::create(IAPProduct::create(product), kTAPayOutOfMoves);
    event->setQuantity(3);
    event->setIsFirstPurchase(true);
    event->setUnlockLevel(30);
    event->setLevel(kTALevelTreasure, 12);
    event->setDiamondsBefore(40);
    return event;
}

inline TAEventRace* makeRaceEvent() {
    auto* event = engine::finishCreate(new TAEventRace, true);
    event->setRaceType(RaceChallengeType(2));
    event->setRaceStatus(kTARaceRewardClaimed);
    event->setRoundID(3);
    event->setRanking(4);
    return event;
}

inline TAEventRoom* makeRoomEvent() {
    auto* event = engine::finishCreate(new TAEventRoom, true);
    event->setBuildingType(StoryBuildingType(1));
    event->setBuildingID(2);
    event->setRoomID(3);
    return event;
}

// Everything that the game calls of its host, once.
inline std::vector<HostCall> getHostCalls() {
    using namespace lumaro2d;
    using engine::JavaBridge;
    using Texts = std::vector<std::string>;
    return {
        {"Lumaro2D/Utility/LMAppHelper.getAppVersion", "1.2.3", LMAppHelper_Android::appVersion},
        {"Lumaro2D/Utility/LMAppHelper.getAppName", "日本 é 😀", LMAppHelper_Android::appName},
        {"Lumaro2D/Utility/LMAppHelper.openInAppUrl x://é😀", "", [] { LMAppHelper_Android::openInAppUrl("x://é😀"); }},
        {"Lumaro2D/Utility/LMAppHelper.showStoreRate", "", LMAppHelper_Android::showStoreRate},
        {"Lumaro2D/Utility/LMAppHelper.showStore app market", "", [] { LMAppHelper_Android::showStore("app", "market"); }},
        {"Lumaro2D/Utility/LMAppHelper.showContactEmail to about 😀", "",
         [] { LMAppHelper_Android::showContactEmail("to", "about", "😀"); }},
        {"Lumaro2D/Utility/LMAppHelper.isInstalledApp x", "true", [] { return LMAppHelper_Android::isInstalledApp("x"); }},
        {"Lumaro2D/Utility/LMAppHelper.openInstalledApp x", "", [] { LMAppHelper_Android::openInstalledApp("x"); }},
        {"Lumaro2D/Utility/LMAppHelper.exitGame", "", LMAppHelper_Android::exitGame},
        {"Lumaro2D/Utility/LMInAppReview.isSupportInAppReview", "true", LMInAppReview_Android::isSupportInAppReview},
        {"Lumaro2D/Utility/LMInAppReview.prepare", "", LMInAppReview_Android::prepare},
        {"Lumaro2D/Utility/LMInAppReview.tryToShow", "true", LMInAppReview_Android::tryToShow},
        {"Lumaro2D/Utility/LMSystemMessageHelper.showMessage 😀", "",
         [] { LMSystemMessageHelper_Android::showMessage("😀"); }},
        {"Lumaro2D/Utility/LMSystemAlertHelper.showAlert 0 Title Text [no, 😀]", "", [] {
             auto* alert = LMSystemAlert::create("Title", "Text");
             for (const char* button : {"no", "😀"}) alert->addButton(button, nullptr);
             alert->show();
         }},

        {"Lumaro2D/Utility/LMDeviceHelper.isChineseTraditionalSystem", "true",
         LMDeviceHelper_Android::isChineseTraditionalSystem},
        {"Lumaro2D/Utility/LMDeviceHelper.isAndroidCutoutEnabled", "true", LMDeviceHelper_Android::isAndroidCutoutEnabled},
        {"Lumaro2D/Utility/LMDeviceHelper.getSafeInsets", "80", [] { return LMDeviceHelper_Android::getSafeInsets()[1]; }},
        {"Lumaro2D/Utility/LMDeviceHelper.getDeviceFPS", "59.5", LMDeviceHelper_Android::getDeviceFPS},
        {"Lumaro2D/Utility/LMDeviceHelper.getSDKVersion", "34", LMDeviceHelper_Android::getSDKVersion},
        {"Lumaro2D/Date/LMDateBoot.getSystemRealUpTime", "1234.5", LMDateBoot_Android::getSystemRealUpTime},

        {"Ads/AdManager.staticInit 2 4 1 true false true", "", [] {
             AdManager_Android::init(kAdMediationIronSource, kAdUserANRRateTooHigh, kAdMediationFillOn, true, false, true);
         }},
        {"Ads/AdManager.staticIsSupportAdmobMediation", "true", AdManager_Android::isSupportAdmobMediation},
        {"Ads/AdManager.isAdDisable", "true", AdManager_Android::isAdDisabled},
        {"Ads/AdManager.staticPrepareInterstitial true", "", [] { AdManager_Android::prepareInterstitial(true); }},
        {"Ads/AdManager.staticShowInterstitial false true", "true",
         [] { return AdManager_Android::showInterstitial(false, true); }},
        {"Ads/AdManager.staticPrepareAdVideo true", "", [] { AdManager_Android::prepareAdVideo(true); }},
        {"Ads/AdManager.staticShowAdVideo false true", "true", [] { return AdManager_Android::showAdVideo(false, true); }},
        {"Ads/AdManager.staticIsAdVideoCached true", "true", [] { return AdManager_Android::isAdVideoCached(true); }},
        {"Ads/AdManager.staticIsLoadingAdVideo", "true", AdManager_Android::isLoadingAdVideo},
        {"Ads/AdManager.staticIsSupportAdConsent", "true", AdManager_Android::isSupportUMPConsent},
        {"Ads/AdManager.staticIsConsentRequiredAndReady", "true", AdManager_Android::isUMPConsentRequiredAndReady},
        {"Ads/AdManager.staticIsConsentObtainedAndAccepted", "true", AdManager_Android::isUMPConsentObtainedAndAccepted},
        {"Ads/AdManager.staticIsConsentObtainedAndRejected", "true", AdManager_Android::isUMPConsentObtainedAndRejected},
        {"Ads/AdManager.staticIsConsentRejectedAndReadyAgain", "true",
         AdManager_Android::isUMPConsentRejectedAndReadyAgain},
        {"Ads/AdManager.staticIsConsentOptionsRequired", "true", AdManager_Android::isUMPConsentOptionsRequired},
        {"Ads/AdManager.staticShowConsentAlert", "", AdManager_Android::showUMPConsentAlert},
        {"Ads/AdManager.staticShowConsentOptionsAlert", "", AdManager_Android::showUMPConsentOptionsAlert},
        {"Ads/AdManager.staticForceAllAdsIncludeConsent true", "",
         [] { AdManager_Android::forceAllAdsIncludeConsent(true); }},
        {"Ads/AdManager.staticEnableConsentTestAndAddTestDevice phone", "",
         [] { AdManager_Android::enableConsentTestAndAddTestDevice("phone"); }},
        {"Ads/AdManager.staticEnableConsentTestClearConsentInfo", "", AdManager_Android::enableConsentTestClearConsentInfo},
        {"Ads/AdManager.staticShowIronSourceTestSuite", "", AdManager_Android::showIronSourceTestSuite},
        {"Ads/AdBanner.staticShowBanner", "", AdManager_Android::showBanner},
        {"Ads/AdBanner.staticDismissBanner", "", AdManager_Android::dismissBanner},
        {"Ads/AdBanner.staticIsBannerDisplaying", "true", AdManager_Android::isBannerDisplaying},

        {"Analysis/Firebase/FirebaseManager.staticInit", "", FirebaseManager_Android::init},
        {"Analysis/Firebase/FirebaseConfig.update", "", FirebaseConfig_Android::updateConfig},
        {"Analysis/Firebase/FirebaseConfig.getStringForKey key", "é😀", [] { return FirebaseConfig_Android::getStringForKey("key"); }},
        {"Analysis/Firebase/FirebaseConfig.getBoolForKey key", "true", [] { return FirebaseConfig_Android::getBoolForKey("key"); }},
        {"Analysis/Firebase/FirebaseConfig.getLongForKey key", "1099511627776",
         [] { return std::to_string(FirebaseConfig_Android::getLongForKey("key")); }},
        {"Analysis/Firebase/FirebaseConfig.getDoubleForKey key", "0.1", [] { return FirebaseConfig_Android::getDoubleForKey("key"); }},

        {"Analysis/ThinkingAnalytics/TAManager.appLaunch true 6 30 250", "",
         [] { TAManager::appLaunch(true, LMLanguageType::German, 30, 250); }},
        {"Analysis/ThinkingAnalytics/TAManager.levelEnd 1 17 1 2 3 2 900 1 5 250 30", "",
         [] { TAManager::levelEnd(makeLevelEvent(kTALevelMain), 250, 30); }},
        {"Analysis/ThinkingAnalytics/TAManager.tcLevelEnd 7 8 17 1 2 3 2 900 1 5 250 30", "",
         [] { TAManager::levelEnd(makeLevelEvent(kTALevelTreasure), 250, 30); }},
        {"Analysis/ThinkingAnalytics/TAManager.pay 101 true 1.5 30 2 12 4 40 300", "", [] { TAManager::pay(makePayEvent()); }},
        {"Analysis/ThinkingAnalytics/TAManager.videoAdCompleted 4 3 0", "",
         [] { TAManager::videoAdCompleted(TAEventVideoAd::create(kTAVideoLives, 3)); }},
        {"Analysis/ThinkingAnalytics/TAManager.diamondChanged true 61 0 900", "",
         [] { TAManager::diamondChanged(TAEventDiamonds::create(kTAConsumeFurniture, 900)); }},
        {"Analysis/ThinkingAnalytics/TAManager.diamondChanged false 0 10 50", "",
         [] { TAManager::diamondChanged(TAEventDiamonds::create(kTABonusPurchase, 50)); }},
        {"Analysis/ThinkingAnalytics/TAManager.roomCompleted 1 2 3", "", [] { TAManager::roomCompleted(makeRoomEvent()); }},
        {"Analysis/ThinkingAnalytics/TAManager.raceBegin 2 4 3", "", [] { TAManager::raceBegin(makeRaceEvent()); }},
        {"Analysis/ThinkingAnalytics/TAManager.raceEnd 2 4 3 4", "", [] { TAManager::raceEnd(makeRaceEvent()); }},
        {"Analysis/ThinkingAnalytics/TAManager.abTestStart 5", "", [] { TAManager::abTestStart(ABTestTag(5)); }},
        {"Analysis/ThinkingAnalytics/TAManager.setUserPropertyInt é😀 9", "", [] { TAManager::setUserPropertyInt("é😀", 9); }},

        {"IAP/IAPManager.staticInit", "", [] { JavaBridge::call("IAP/IAPManager", "staticInit"); }},
        {"IAP/IAPManager.staticUpdateAllPrices [gems, lives]", "",
         [] { JavaBridge::call("IAP/IAPManager", "staticUpdateAllPrices", Texts{"gems", "lives"}); }},
        {"IAP/IAPManager.staticPurchaseProduct gems true", "",
         [] { JavaBridge::call("IAP/IAPManager", "staticPurchaseProduct", "gems", true); }},
        {"IAP/IAPManager.staticSetSystemAlert 3", "", [] { JavaBridge::call("IAP/IAPManager", "staticSetSystemAlert", 3); }},
        {"IAP/IAPManager.staticShowAlertPurchaseSuccess ", "",
         [] { JavaBridge::call("IAP/IAPManager", "staticShowAlertPurchaseSuccess", ""); }},
    };
}
