#pragma once

#include "dialogs/PersonalizedAdsAlert.h"
#include "ui/dialogs/AlertBase.h"

// Thanks the player, and leads to the terms, the privacy policy and, where the law wants it, the dialog about
// personalized ads.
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

    // The type of `PersonalizedAdsAlert` that the link opened first. Later taps open the same type again, until the
    // game is restarted. 0 before the first tap.
    static PersonalizedAdsAlert::PersonalizedAdsType m_personalizedType;
};
