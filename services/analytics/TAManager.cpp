#include "services/analytics/TAManager.h"

#include "services/analytics/android/TAManager_Android.h"

using namespace lumaro2d;

void TAManager::appLaunch(bool firstLaunch, LMLanguageType language, int unlockLevel, int jewels) {
    TAManager_Android::appLaunch(firstLaunch, language, unlockLevel, jewels);
}

void TAManager::levelEnd(TAEventLevel* event, int jewels, int unlockLevel) {
    TAManager_Android::levelEnd(event, jewels, unlockLevel);
}

void TAManager::pay(TAEventPay* event) { TAManager_Android::pay(event); }
void TAManager::videoAdCompleted(TAEventVideoAd* event) { TAManager_Android::videoAdCompleted(event); }
void TAManager::diamondChanged(TAEventDiamonds* event) { TAManager_Android::diamondChanged(event); }
void TAManager::roomCompleted(TAEventRoom* event) { TAManager_Android::roomCompleted(event); }
void TAManager::raceBegin(TAEventRace* event) { TAManager_Android::raceBegin(event); }
void TAManager::raceEnd(TAEventRace* event) { TAManager_Android::raceEnd(event); }
void TAManager::abTestStart(ABTestTag tag) { TAManager_Android::abTestStart(tag); }

void TAManager::setUserPropertyInt(const std::string& key, int value) {
    TAManager_Android::setUserPropertyInt(key, value);
}

void TAManager::ATTConsentEvent(TAEventATTConsent*) {}
