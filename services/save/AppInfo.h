#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "framework/archive/LMCoding.h"
#include "services/ads/AdTypes.h"

namespace lumaro2d {
class LMString;
class LMVersion;
}
class AppRate;

// What belongs to the installation: its version and first start, consents, and what the ad networks reported.
// Dates are seconds since 1970; 0: never.
class AppInfo : public lumaro2d::LMCoding {
public:
    AppInfo();
    ~AppInfo() override;

    void encodeWithCoder(lumaro2d::LMCoder* coder) override;
    void initWithCoder(lumaro2d::LMCoder* coder) override;
    bool isCoderNeed() override;
    void coderCompleted() override;

    // `local…` is the version that last wrote the save file, `current…` the one that is running.
    lumaro2d::LMVersion* localAppVersion();
    std::string localAppVersionStr();
    lumaro2d::LMVersion* currentAppVersion();
    std::string currentAppVersionStr();
    bool updateVersion();                       // records the running version; true when it replaces another one

    bool isFirstLaunch() const { return firstLaunch; }
    bool isFirstLaunchDay();

    bool isAdRemoved() const { return adRemoved; }      // any purchase removes ads
    void setIsAdRemoved(bool removed);
    bool isAdSuccessCached() const { return adSuccessCached; }      // a rewarded video was loaded at least once
    void setIsAdSuccessCached(bool cached);

    bool isAcceptPrivacyConsent() const { return privacyAccepted; }
    double getAcceptPrivacyDate() const { return privacyDate; }
    void acceptPrivacyConsent();
    void resetAcceptPrivacyConsent();

    void didUMPConsentObtain(UMPStatus status);
    UMPStatus getUMPStatus() const { return umpStatus; }
    bool shouldAutoPopupUMPConsent();
    void addAutoPopupUMPConsentTimes();

    AppRate* getAppRate();

    AdUserANRRate getUserANRRate() const { return adMob.rate; }
    double getUserANRDetectedTime() const { return adMob.detected; }
    void detectedUserANRRate(AdUserANRRate rate);
    AdUserANRRate getUserANRRateIronSource() const { return ironSource.rate; }
    double getUserANRDetectedTimeIronSource() const { return ironSource.detected; }
    void detectedUserANRRateIronSource(AdUserANRRate rate);
    bool isANRUser() const;                     // the app stops responding too often with one of the networks

private:
    struct ANRRecord {
        AdUserANRRate rate = kAdUserANRRateUnknown;
        double detected = 0;                    // when the rate was last too high
    };

    void detected(ANRRecord& record, AdUserANRRate rate);

    engine::RefPtr<lumaro2d::LMString> version;
    bool adRemoved = false;
    double firstLaunchDate;
    bool firstLaunch = true;                    // until a save file was read in this run
    bool privacyAccepted = false;
    double privacyDate = 0;
    engine::RefPtr<AppRate> appRate;            // null until first needed
    ANRRecord adMob;
    ANRRecord ironSource;
    bool adSuccessCached = false;
    int autoPopupConsentTimes = 0;
    double lastConsentDate = 0;                 // date of the first decision, then of each prompt that opened by itself
    UMPStatus umpStatus = kUMPStatusUnknown;
};
