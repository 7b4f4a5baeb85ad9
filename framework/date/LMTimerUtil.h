#pragma once

#include <string>

namespace lumaro2d {

// Durations as short texts in the current language: "1.5 Days", "3 Hours 20 Minutes", "2d 5h". Each function carries
// whole units first: 1 day and 26 hours are 2 days and 2 hours.
class LMTimerUtil {
public:
    static constexpr const char* kLocalizedFile = "Text/LMDateText/LMDateText.plist";
    static constexpr const char* kLocalizedKeyDay = "Day";
    static constexpr const char* kLocalizedKeyDays = "Days";
    static constexpr const char* kLocalizedKeyDaysShort = "Days.Short";
    static constexpr const char* kLocalizedKeyHour = "Hour";
    static constexpr const char* kLocalizedKeyHours = "Hours";
    static constexpr const char* kLocalizedKeyHoursShort = "Hours.Short";
    static constexpr const char* kLocalizedKeyMinute = "Minute";
    static constexpr const char* kLocalizedKeyMinutes = "Minutes";
    static constexpr const char* kLocalizedKeyMinutesShort = "Minutes.Short";
    static constexpr const char* kLocalizedKeySecond = "Second";
    static constexpr const char* kLocalizedKeySeconds = "Seconds";
    static constexpr const char* kLocalizedKeySecondsShort = "Seconds.Short";

    static void normalizeDays(int& days, int& hours);
    static std::string localizedDaysNumber(int days, int hours);        // "1.5"
    static std::string localizedUnitDays(int days, int hours);          // "Days"
    static std::string localizedUnitDaysShort(int days, int hours);     // "d", whatever the numbers
    static std::string localizedDays(int days, int hours);              // "1.5 Days"
    static std::string localizedDaysShort(int days, int hours);         // "1.5d"
    static std::string localizedDaysHours(int days, int hours);         // "1 Day 12 Hours"
    static std::string localizedDaysHoursShort(int days, int hours);    // "1d 12h"

    static void normalizeHours(int& hours, int& minutes);
    static std::string localizedHoursNumber(int hours, int minutes);
    static std::string localizedUnitHours(int hours, int minutes);
    static std::string localizedUnitHoursShort(int hours, int minutes);
    static std::string localizedHours(int hours, int minutes);
    static std::string localizedHoursShort(int hours, int minutes);
    static std::string localizedHoursMinutes(int hours, int minutes);
    static std::string localizedHoursMinutesShort(int hours, int minutes);

    static void normalizeMinutes(int& minutes, int& seconds);
    static std::string localizedMinutesNumber(int minutes, int seconds);
    static std::string localizedUnitMinutes(int minutes, int seconds);
    static std::string localizedUnitMinutesShort(int minutes, int seconds);
    static std::string localizedMinutes(int minutes, int seconds);
    static std::string localizedMinutesShort(int minutes, int seconds);
    static std::string localizedMinutesSeconds(int minutes, int seconds);
    static std::string localizedMinutesSecondsShort(int minutes, int seconds);

    static std::string localizedSecondsNumber(int seconds);
    static std::string localizedUnitSeconds(int seconds);
    static std::string localizedUnitSecondsShort(int seconds);
    static std::string localizedSeconds(int seconds);
    static std::string localizedSecondsShort(int seconds);

    static bool hasSpace();                                 // whether a space stands between a number and its word
    static bool isCommaFloat();                             // whether the decimal sign is a comma: "1,5"
};

}  // namespace lumaro2d
