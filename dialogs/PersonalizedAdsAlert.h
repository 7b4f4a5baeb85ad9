#pragma once

#include "services/ads/AdTypes.h"
#include "ui/dialogs/AlertBase.h"

// Asks whether ads may be personal.
class PersonalizedAdsAlert : public AlertBase {
public:
    enum PersonalizedAdsType : int {
        kAbout = 1,
        kConsentOptions = 2,
        kTrackingPrompt = 3,
    };

    static PersonalizedAdsAlert* create(PersonalizedAdsType type);
    void setATTDisplayScene(ATTDisplayScene scene);
};
