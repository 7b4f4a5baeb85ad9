#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Value.h"
#include "framework/date/android/LMDateBoot_Android.h"
#include "framework/platform/android/LMAppHelper_Android.h"
#include "framework/platform/android/LMDeviceHelper_Android.h"
#include "framework/platform/android/LMInAppReview_Android.h"
#include "framework/platform/android/LMSystemMessageHelper_Android.h"
#include "framework/values/LMArray.h"
#include "framework/values/LMDictionary.h"
#include "framework/values/LMNumber.h"
#include "framework/values/LMString.h"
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
#include "services/config/DataConfig.h"
#include "services/save/ABTestData.h"
#include "store/iap/IAPManager.h"
#include "store/iap/IAPProduct.h"
#include "store/iap/android/IAPManager_Android.h"

// One call that the game makes to its host.
struct HostCall {
    template <class Function>
    HostCall(const std::string& javaClass, const std::string& heard, std::string answer, Function function)
        : heard(javaClass + "." + heard), answer(std::move(answer)), run([function] {
              if constexpr (std::is_void_v<std::invoke_result_t<Function>>) {
                  function();
                  return std::string();
              } else {
                  return engine::Value(function()).asString();
              }
          }) {}

    std::string heard;                          // what the host hears: class, method and arguments
    std::string answer;                         // what the host answers; empty for a method without an answer
    std::function<std::string()> run;           // makes the call; gives the answer as the game received it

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

// A product in the format of the store's catalogue: 100 jewels for half a dollar.
inline lumaro2d::LMDictionary* makeProduct(IAPProductID id, const std::string& identifier) {
    using namespace lumaro2d;
    auto* jewels = LMDictionary::create();
    jewels->set(LMNumber::create(100), "2");
    auto* product = LMDictionary::create();
    product->set(LMNumber::create(int(id)), "ID");
    product->set(LMString::create(identifier), "ProductID");
    product->set(LMNumber::create(0.5f), "PriceUSD");
    product->set(LMArray::create(jewels), "Rewards");
    return product;
}

// The store sells only "gems" and "lives", until `DataConfig` and `IAPManager` are reset.
inline void fillCatalogue() {
    auto* products = lumaro2d::LMArray::create(makeProduct(IAPProductID(101), "gems"),
                                               makeProduct(IAPProductID(300), "lives"));
    DataConfig::shareInstance()->parseIAPConfig(products);
    IAPManager::reset();
}

inline TAEventPay* makePayEvent() {
    const auto cfg = engine::RefPtr<IAPProductCfg>::adopt(new IAPProductCfg(makeProduct(IAPProductID(101), "gems")));
    auto* event = TAEventPay::create(IAPProduct::create(cfg), kTAPayOutOfMoves);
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

// Every call that the game makes to its host, except `showAlert`, whose first argument is a running number. Call
// `fillCatalogue` before.
inline std::vector<HostCall> getHostCalls() {
    using namespace lumaro2d;
    const char* app = "Lumaro2D/Utility/LMAppHelper";
    const char* review = "Lumaro2D/Utility/LMInAppReview";
    const char* device = "Lumaro2D/Utility/LMDeviceHelper";
    const char* ads = "Ads/AdManager";
    const char* banner = "Ads/AdBanner";
    const char* config = "Analysis/Firebase/FirebaseConfig";
    const char* events = "Analysis/ThinkingAnalytics/TAManager";
    const char* store = "IAP/IAPManager";
    return {
        {app, "getAppVersion", "1.2.3", LMAppHelper_Android::appVersion},
        {app, "getAppName", "日本 é 😀", LMAppHelper_Android::appName},
        {app, "openInAppUrl x://é😀", "", [] { LMAppHelper_Android::openInAppUrl("x://é😀"); }},
        {app, "showStoreRate", "", LMAppHelper_Android::showStoreRate},
        {app, "showStore app market", "", [] { LMAppHelper_Android::showStore("app", "market"); }},
        {app, "showContactEmail to about 😀", "", [] { LMAppHelper_Android::showContactEmail("to", "about", "😀"); }},
        {app, "isInstalledApp x", "true", [] { return LMAppHelper_Android::isInstalledApp("x"); }},
        {app, "openInstalledApp x", "", [] { LMAppHelper_Android::openInstalledApp("x"); }},
        {app, "exitGame", "", LMAppHelper_Android::exitGame},
        {review, "isSupportInAppReview", "true", LMInAppReview_Android::isSupportInAppReview},
        {review, "prepare", "", LMInAppReview_Android::prepare},
        {review, "tryToShow", "true", LMInAppReview_Android::tryToShow},
        {"Lumaro2D/Utility/LMSystemMessageHelper", "showMessage 😀", "",
         [] { LMSystemMessageHelper_Android::showMessage("😀"); }},

        {device, "isChineseTraditionalSystem", "true", LMDeviceHelper_Android::isChineseTraditionalSystem},
        {device, "isAndroidCutoutEnabled", "true", LMDeviceHelper_Android::isAndroidCutoutEnabled},
        {device, "getSafeInsets", "80", [] { return LMDeviceHelper_Android::getSafeInsets()[1]; }},
        {device, "getDeviceFPS", "59.5", LMDeviceHelper_Android::getDeviceFPS},
        {device, "getSDKVersion", "34", LMDeviceHelper_Android::getSDKVersion},
        {"Lumaro2D/Date/LMDateBoot", "getSystemRealUpTime", "1234.5", LMDateBoot_Android::getSystemRealUpTime},

        {ads, "staticInit 2 4 1 true false true", "", [] {
             AdManager_Android::init(kAdMediationIronSource, kAdUserANRRateTooHigh, kAdMediationFillOn, true, false,
                                     true);
         }},
        {ads, "staticIsSupportAdmobMediation", "true", AdManager_Android::isSupportAdmobMediation},
        {ads, "isAdDisable", "true", AdManager_Android::isAdDisabled},
        {ads, "staticPrepareInterstitial true", "", [] { AdManager_Android::prepareInterstitial(true); }},
        {ads, "staticShowInterstitial false true", "true",
         [] { return AdManager_Android::showInterstitial(false, true); }},
        {ads, "staticPrepareAdVideo true", "", [] { AdManager_Android::prepareAdVideo(true); }},
        {ads, "staticShowAdVideo false true", "true", [] { return AdManager_Android::showAdVideo(false, true); }},
        {ads, "staticIsAdVideoCached true", "true", [] { return AdManager_Android::isAdVideoCached(true); }},
        {ads, "staticIsLoadingAdVideo", "true", AdManager_Android::isLoadingAdVideo},
        {ads, "staticIsSupportAdConsent", "true", AdManager_Android::isSupportUMPConsent},
        {ads, "staticIsConsentRequiredAndReady", "true", AdManager_Android::isUMPConsentRequiredAndReady},
        {ads, "staticIsConsentObtainedAndAccepted", "true", AdManager_Android::isUMPConsentObtainedAndAccepted},
        {ads, "staticIsConsentObtainedAndRejected", "true", AdManager_Android::isUMPConsentObtainedAndRejected},
        {ads, "staticIsConsentRejectedAndReadyAgain", "true",
         AdManager_Android::isUMPConsentRejectedAndReadyAgain},
        {ads, "staticIsConsentOptionsRequired", "true", AdManager_Android::isUMPConsentOptionsRequired},
        {ads, "staticShowConsentAlert", "", AdManager_Android::showUMPConsentAlert},
        {ads, "staticShowConsentOptionsAlert", "", AdManager_Android::showUMPConsentOptionsAlert},
        {ads, "staticForceAllAdsIncludeConsent true", "", [] { AdManager_Android::forceAllAdsIncludeConsent(true); }},
        {ads, "staticEnableConsentTestAndAddTestDevice phone", "",
         [] { AdManager_Android::enableConsentTestAndAddTestDevice("phone"); }},
        {ads, "staticEnableConsentTestClearConsentInfo", "", AdManager_Android::enableConsentTestClearConsentInfo},
        {ads, "staticShowIronSourceTestSuite", "", AdManager_Android::showIronSourceTestSuite},
        {banner, "staticShowBanner", "", AdManager_Android::showBanner},
        {banner, "staticDismissBanner", "", AdManager_Android::dismissBanner},
        {banner, "staticIsBannerDisplaying", "true", AdManager_Android::isBannerDisplaying},

        {"Analysis/Firebase/FirebaseManager", "staticInit", "", FirebaseManager_Android::init},
        {config, "update", "", FirebaseConfig_Android::updateConfig},
        {config, "getStringForKey key", "é😀", [] { return FirebaseConfig_Android::getStringForKey("key"); }},
        {config, "getBoolForKey key", "true", [] { return FirebaseConfig_Android::getBoolForKey("key"); }},
        {config, "getLongForKey key", "1099511627776",
         [] { return std::to_string(FirebaseConfig_Android::getLongForKey("key")); }},
        {config, "getDoubleForKey key", "0.1", [] { return FirebaseConfig_Android::getDoubleForKey("key"); }},

        {events, "appLaunch true 6 30 250", "", [] { TAManager::appLaunch(true, LMLanguageType::German, 30, 250); }},
        {events, "levelEnd 1 17 1 2 3 2 900 1 5 250 30", "",
         [] { TAManager::levelEnd(makeLevelEvent(kTALevelMain), 250, 30); }},
        {events, "tcLevelEnd 7 8 17 1 2 3 2 900 1 5 250 30", "",
         [] { TAManager::levelEnd(makeLevelEvent(kTALevelTreasure), 250, 30); }},
        {events, "pay 101 true 1.5 30 2 12 4 40 300", "", [] { TAManager::pay(makePayEvent()); }},
        {events, "videoAdCompleted 4 3 0", "",
         [] { TAManager::videoAdCompleted(TAEventVideoAd::create(kTAVideoLives, 3)); }},
        {events, "diamondChanged true 61 0 900", "",
         [] { TAManager::diamondChanged(TAEventDiamonds::create(kTAConsumeFurniture, 900)); }},
        {events, "diamondChanged false 0 10 50", "",
         [] { TAManager::diamondChanged(TAEventDiamonds::create(kTABonusPurchase, 50)); }},
        {events, "roomCompleted 1 2 3", "", [] { TAManager::roomCompleted(makeRoomEvent()); }},
        {events, "raceBegin 2 4 3", "", [] { TAManager::raceBegin(makeRaceEvent()); }},
        {events, "raceEnd 2 4 3 4", "", [] { TAManager::raceEnd(makeRaceEvent()); }},
        {events, "abTestStart 5", "", [] { TAManager::abTestStart(ABTestTag(5)); }},
        {events, "setUserPropertyInt é😀 9", "", [] { TAManager::setUserPropertyInt("é😀", 9); }},

        {store, "staticInit", "", IAPManager_Android::init},
        {store, "staticUpdateAllPrices [gems, lives]", "", IAPManager_Android::updateAllPrices},
        {store, "staticPurchaseProduct gems true", "",
         [] { IAPManager_Android::purchaseProduct(IAPManager::sharedInstance()->getProduct("gems")); }},
        {store, "staticSetSystemAlert 3", "", [] { IAPManager_Android::setSystemAlert(3); }},
        {store, "staticShowAlertPurchaseSuccess é😀", "",
         [] { IAPManager_Android::showAlertPurchaseSuccess("é😀"); }},
    };
}
