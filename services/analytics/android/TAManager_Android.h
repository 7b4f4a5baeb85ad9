#pragma once

#include <string>

#include "framework/localisation/LMLanguageType.h"

class TAEventATTConsent;
class TAEventDiamonds;
class TAEventLevel;
class TAEventPay;
class TAEventRace;
class TAEventRoom;
class TAEventVideoAd;
enum ABTestTag : int;

// The calls to the Java class "Analysis/ThinkingAnalytics/TAManager": one for each event, with its values in a fixed
// order. A null event sends nothing.
class TAManager_Android {
public:
    static void appLaunch(bool firstLaunch, lumaro2d::LMLanguageType language, int unlockLevel, int jewels);
    static void levelEnd(TAEventLevel* event, int jewels, int unlockLevel);
    static void pay(TAEventPay* event);
    static void videoAdCompleted(TAEventVideoAd* event);
    static void diamondChanged(TAEventDiamonds* event);
    static void roomCompleted(TAEventRoom* event);
    static void raceBegin(TAEventRace* event);
    static void raceEnd(TAEventRace* event);
    static void abTestStart(ABTestTag tag);
    static void setUserPropertyInt(const std::string& key, int value);
    static void ATTConsentEvent(TAEventATTConsent*) {}      // does nothing: the prompt belongs to another platform
};
