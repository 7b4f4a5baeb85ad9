#pragma once

#include "dialogs/PersonalizedAdsAlert.h"
#include "ui/dialogs/AlertBase.h"

// Greets the player, and leads to the terms, the privacy policy and, where the law wants it, the choice of ads.
class AboutAlert : public AlertBase {
public:
    static AboutAlert* create() { return createAlert<AboutAlert>(); }
    AboutAlert();

protected:
    void build() override;

private:
    void addPersonalizedAdsLink();
    void termsAction();
    void privacyAction();
    void personalizedAdsAction();

    bool showPersonalizedAds;

    // What the first tap of this run opened; later taps open the same. 0 before the first one.
    static PersonalizedAdsAlert::PersonalizedAdsType m_personalizedType;
};
