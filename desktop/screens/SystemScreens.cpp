#include "desktop/screens/ScreenList.h"
#include "dialogs/AboutAlert.h"
#include "dialogs/EditProfileAlert.h"
#include "dialogs/EnvelopAlert.h"
#include "dialogs/ExitAlert.h"
#include "dialogs/GDPRAlert.h"
#include "dialogs/LanguageAlert.h"
#include "dialogs/LevelComingAlert.h"
#include "dialogs/PersonalizedAdsAlert.h"
#include "dialogs/RateAlert.h"
#include "dialogs/RoomComingAlert.h"
#include "dialogs/SettingsAlert.h"

std::vector<ScreenEntry> getSystemScreens() {
    return {
        {"AboutAlert", [] { return AboutAlert::create(); }},
        {"EditProfileAlert", [] { return EditProfileAlert::create(); }},
        {"EnvelopAlert", [] { return EnvelopAlert::create(EnvelopAlert::kNewVersion); }},
        {"EnvelopAlert:reward", [] { return EnvelopAlert::create(EnvelopAlert::kUpdateReward); }},
        {"ExitAlert", [] { return ExitAlert::create(); }},
        {"GDPRAlert", [] { return GDPRAlert::create(); }},
        {"LanguageAlert", [] { return LanguageAlert::create(); }},
        {"LevelComingAlert", [] { return LevelComingAlert::create(false); }},
        {"LevelComingAlert:update", [] { return LevelComingAlert::create(true); }},
        {"PersonalizedAdsAlert", [] { return PersonalizedAdsAlert::create(PersonalizedAdsAlert::kAbout); }},
        {"PersonalizedAdsAlert:options",
         [] { return PersonalizedAdsAlert::create(PersonalizedAdsAlert::kConsentOptions); }},
        {"PersonalizedAdsAlert:tracking",
         [] { return PersonalizedAdsAlert::create(PersonalizedAdsAlert::kTrackingPrompt); }},
        {"RateAlert", [] { return RateAlert::create(RateAlert::kAskOpinion, "Auto_Pop"); }},
        {"RateAlert:rating", [] { return RateAlert::create(RateAlert::kAskRating, "Auto_Pop"); }},
        {"RateAlert:feedback", [] { return RateAlert::create(RateAlert::kAskFeedback, "Auto_Pop"); }},
        {"RoomComingAlert", [] { return RoomComingAlert::create(false); }},
        {"RoomComingAlert:update", [] { return RoomComingAlert::create(true); }},
        {"SettingsAlert", [] { return SettingsAlert::create(); }},
    };
}
