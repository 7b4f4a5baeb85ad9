#pragma once

#include "engine/base/Ref.h"
#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMString;
class LMVersion;
}

// The values of remote configuration that were read and found valid, so that each key is parsed once for each update.
// A value that was not read yet is the default in `Values`.
class FirebaseCfgCache : public engine::Ref {
public:
    FirebaseCfgCache();
    ~FirebaseCfgCache() override;

    void reset();                               // forgets everything that was read

    virtual int getRateStartLevel() { return values.rateStartLevel; }
    virtual void setRateStartLevel(int value) { values.rateStartLevel = value; }
    virtual int getRateLevelStep() { return values.rateLevelStep; }
    virtual void setRateLevelStep(int value) { values.rateLevelStep = value; }
    virtual int getRateTotalCount() { return values.rateTotalCount; }
    virtual void setRateTotalCount(int value) { values.rateTotalCount = value; }
    virtual int getInterstitialAdLowLevel() { return values.interstitialAdLowLevel; }
    virtual void setInterstitialAdLowLevel(int value) { values.interstitialAdLowLevel = value; }
    virtual int getInterstitialAdMediumLevel() { return values.interstitialAdMediumLevel; }
    virtual void setInterstitialAdMediumLevel(int value) { values.interstitialAdMediumLevel = value; }
    virtual int getInterstitialAdHighLevel() { return values.interstitialAdHighLevel; }
    virtual void setInterstitialAdHighLevel(int value) { values.interstitialAdHighLevel = value; }
    virtual int getInterstitialAdLowWin() { return values.interstitialAdLowWin; }
    virtual void setInterstitialAdLowWin(int value) { values.interstitialAdLowWin = value; }
    virtual int getInterstitialAdLowFail() { return values.interstitialAdLowFail; }
    virtual void setInterstitialAdLowFail(int value) { values.interstitialAdLowFail = value; }
    virtual int getInterstitialAdMediumWin() { return values.interstitialAdMediumWin; }
    virtual void setInterstitialAdMediumWin(int value) { values.interstitialAdMediumWin = value; }
    virtual int getInterstitialAdMediumFail() { return values.interstitialAdMediumFail; }
    virtual void setInterstitialAdMediumFail(int value) { values.interstitialAdMediumFail = value; }
    virtual int getInterstitialAdHighWin() { return values.interstitialAdHighWin; }
    virtual void setInterstitialAdHighWin(int value) { values.interstitialAdHighWin = value; }
    virtual int getInterstitialAdHighFail() { return values.interstitialAdHighFail; }
    virtual void setInterstitialAdHighFail(int value) { values.interstitialAdHighFail = value; }
    virtual int getVideoAdFreeLives() { return values.videoAdFreeLives; }
    virtual void setVideoAdFreeLives(int value) { values.videoAdFreeLives = value; }
    virtual int getVideoAdStoreJewel() { return values.videoAdStoreJewel; }
    virtual void setVideoAdStoreJewel(int value) { values.videoAdStoreJewel = value; }
    virtual int getVideoAdFreeBooster() { return values.videoAdFreeBooster; }
    virtual void setVideoAdFreeBooster(int value) { values.videoAdFreeBooster = value; }
    virtual int getVideoAdFreeBoosterTC() { return values.videoAdFreeBoosterTC; }
    virtual void setVideoAdFreeBoosterTC(int value) { values.videoAdFreeBoosterTC = value; }
    virtual int getVideoAdPlayOn() { return values.videoAdPlayOn; }
    virtual void setVideoAdPlayOn(int value) { values.videoAdPlayOn = value; }
    virtual int getVideoAdPlayOnTC() { return values.videoAdPlayOnTC; }
    virtual void setVideoAdPlayOnTC(int value) { values.videoAdPlayOnTC = value; }
    virtual int getVideoAdRoulette() { return values.videoAdRoulette; }
    virtual void setVideoAdRoulette(int value) { values.videoAdRoulette = value; }
    virtual int getVideoAdFreeScrewBattery() { return values.videoAdFreeScrewBattery; }
    virtual void setVideoAdFreeScrewBattery(int value) { values.videoAdFreeScrewBattery = value; }
    virtual int getVideoAdLevelCompleted() { return values.videoAdLevelCompleted; }
    virtual void setVideoAdLevelCompleted(int value) { values.videoAdLevelCompleted = value; }
    virtual int getVideoAdStoreJewelCoolTime() { return values.videoAdStoreJewelCoolTime; }
    virtual void setVideoAdStoreJewelCoolTime(int value) { values.videoAdStoreJewelCoolTime = value; }
    virtual int getVideoAdRouletteCoolTime() { return values.videoAdRouletteCoolTime; }
    virtual void setVideoAdRouletteCoolTime(int value) { values.videoAdRouletteCoolTime = value; }
    virtual lumaro2d::LMVersion* getTCCfgVersion();
    virtual void setTCCfgVersion(lumaro2d::LMVersion* version);
    virtual double getTCEndDate() { return values.tcEndDate; }
    virtual void setTCEndDate(double value) { values.tcEndDate = value; }
    virtual bool getIsTCUpdatedForJoinedVersion() { return values.isTCUpdatedForJoinedVersion; }
    virtual void setIsTCUpdatedForJoinedVersion(bool value) { values.isTCUpdatedForJoinedVersion = value; }
    virtual bool getIsTCUpdatedForCurrentVersion() { return values.isTCUpdatedForCurrentVersion; }
    virtual void setIsTCUpdatedForCurrentVersion(bool value) { values.isTCUpdatedForCurrentVersion = value; }
    virtual bool getIsCfgCachedForLimitedPurchase() { return values.isCfgCachedForLimitedPurchase; }
    virtual void setIsCfgCachedForLimitedPurchase(bool value) { values.isCfgCachedForLimitedPurchase = value; }
    virtual bool getIsLimitedPurchase() { return values.isLimitedPurchase; }
    virtual void setIsLimitedPurchase(bool value) { values.isLimitedPurchase = value; }
    virtual bool getIsCfgCachedForHighValueUser() { return values.isCfgCachedForHighValueUser; }
    virtual void setIsCfgCachedForHighValueUser(bool value) { values.isCfgCachedForHighValueUser = value; }
    virtual bool getIsHighValueUser() { return values.isHighValueUser; }
    virtual void setIsHighValueUser(bool value) { values.isHighValueUser = value; }
    virtual lumaro2d::LMString* getCfgLatestVersion();
    virtual void setCfgLatestVersion(lumaro2d::LMString* text);

private:
    struct Values {
        int rateStartLevel = -1;
        int rateLevelStep = -1;
        int rateTotalCount = -1;
        int interstitialAdLowLevel = -1;
        int interstitialAdMediumLevel = -1;
        int interstitialAdHighLevel = -1;
        int interstitialAdLowWin = 0;
        int interstitialAdLowFail = 0;
        int interstitialAdMediumWin = 0;
        int interstitialAdMediumFail = 0;
        int interstitialAdHighWin = 0;
        int interstitialAdHighFail = 0;
        int videoAdFreeLives = 0;
        int videoAdStoreJewel = 0;
        int videoAdFreeBooster = 0;
        int videoAdFreeBoosterTC = 0;
        int videoAdPlayOn = 0;
        int videoAdPlayOnTC = 0;
        int videoAdRoulette = 0;
        int videoAdFreeScrewBattery = 0;
        int videoAdLevelCompleted = 0;
        int videoAdStoreJewelCoolTime = 0;
        int videoAdRouletteCoolTime = 0;
        engine::RefPtr<lumaro2d::LMVersion> tcCfgVersion;
        double tcEndDate = 0;
        bool isTCUpdatedForJoinedVersion = false;
        bool isTCUpdatedForCurrentVersion = false;
        bool isCfgCachedForLimitedPurchase = false;
        bool isLimitedPurchase = false;
        bool isCfgCachedForHighValueUser = false;
        bool isHighValueUser = false;
        engine::RefPtr<lumaro2d::LMString> cfgLatestVersion;
    };

    Values values;
};
