#include "dialogs/PersonalizedAdsAlert.h"

PersonalizedAdsAlert* PersonalizedAdsAlert::create(PersonalizedAdsType) { return nullptr; }

void PersonalizedAdsAlert::setATTDisplayScene(ATTDisplayScene) {}
