#include "framework/date/LMTimerUtil.h"

#include <algorithm>
#include <cstdio>

#include "framework/localisation/LMLanguageManager.h"
#include "framework/localisation/LMLocalizedString.h"
#include "framework/values/LMString.h"

namespace lumaro2d {

namespace {
struct Words {
    const char* singular;
    const char* plural;
    const char* brief;
};
constexpr Words kDay = {LMTimerUtil::kLocalizedKeyDay, LMTimerUtil::kLocalizedKeyDays,
                        LMTimerUtil::kLocalizedKeyDaysShort};
constexpr Words kHour = {LMTimerUtil::kLocalizedKeyHour, LMTimerUtil::kLocalizedKeyHours,
                         LMTimerUtil::kLocalizedKeyHoursShort};
constexpr Words kMinute = {LMTimerUtil::kLocalizedKeyMinute, LMTimerUtil::kLocalizedKeyMinutes,
                           LMTimerUtil::kLocalizedKeyMinutesShort};
constexpr Words kSecond = {LMTimerUtil::kLocalizedKeySecond, LMTimerUtil::kLocalizedKeySeconds,
                           LMTimerUtil::kLocalizedKeySecondsShort};

std::string localized(const char* key) {
    return LMLocalizedString::sharedInstance()->getLocalizedString(key, LMTimerUtil::kLocalizedFile)->getString();
}

std::string space() { return LMTimerUtil::hasSpace() ? " " : ""; }

// A number of whole units with its word: "2 Days".
std::string formatUnit(int count, const Words& words) {
    return std::to_string(count) + space() + localized(count < 2 ? words.singular : words.plural);
}

std::string formatUnitShort(int count, const Words& words) { return std::to_string(count) + localized(words.brief); }

// A duration in a unit and the next smaller one.
class Duration {
public:
    Duration(const Words& majorWords, int major, const Words& minorWords, int minor, int minorsPerMajor)
        : majorWords(majorWords), minorWords(minorWords), major(major), minor(minor), minorsPerMajor(minorsPerMajor) {
        if (minor < minorsPerMajor) return;
        this->major += minor / minorsPerMajor;
        this->minor %= minorsPerMajor;
    }

    void normalize(int& majorOut, int& minorOut) const {
        majorOut = major;
        minorOut = minor;
    }

    std::string getNumber() const {
        if (!hasFraction()) return std::to_string(major);
        char text[32];
        std::snprintf(text, sizeof text, "%.1f", static_cast<float>(major) + getFraction());
        std::string number = text;
        if (LMTimerUtil::isCommaFloat()) std::replace(number.begin(), number.end(), '.', ',');
        return number;
    }
    std::string getUnit() const {
        const bool isPlural = major > 1 || (major == 1 && hasFraction());
        return localized(isPlural ? majorWords.plural : majorWords.singular);
    }
    std::string getUnitShort() const { return localized(majorWords.brief); }

    std::string getText() const { return getNumber() + space() + getUnit(); }
    std::string getTextShort() const { return getNumber() + getUnitShort(); }

    std::string getBoth() const {
        return minor == 0 ? getText() : formatUnit(major, majorWords) + space() + formatUnit(minor, minorWords);
    }
    std::string getBothShort() const {
        if (minor == 0) return getTextShort();
        return formatUnitShort(major, majorWords) + space() + formatUnitShort(minor, minorWords);
    }

private:
    float getFraction() const { return static_cast<float>(minor) / static_cast<float>(minorsPerMajor); }
    bool hasFraction() const { return minor >= 1 && getFraction() > 0.1f; }

    const Words& majorWords;
    const Words& minorWords;
    int major, minor, minorsPerMajor;
};

Duration inDays(int days, int hours) { return {kDay, days, kHour, hours, 24}; }
Duration inHours(int hours, int minutes) { return {kHour, hours, kMinute, minutes, 60}; }
Duration inMinutes(int minutes, int seconds) { return {kMinute, minutes, kSecond, seconds, 60}; }
}  // namespace

using std::string;

void LMTimerUtil::normalizeDays(int& days, int& hours) { inDays(days, hours).normalize(days, hours); }
string LMTimerUtil::localizedDaysNumber(int days, int hours) { return inDays(days, hours).getNumber(); }
string LMTimerUtil::localizedUnitDays(int days, int hours) { return inDays(days, hours).getUnit(); }
string LMTimerUtil::localizedUnitDaysShort(int days, int hours) { return inDays(days, hours).getUnitShort(); }
string LMTimerUtil::localizedDays(int days, int hours) { return inDays(days, hours).getText(); }
string LMTimerUtil::localizedDaysShort(int days, int hours) { return inDays(days, hours).getTextShort(); }
string LMTimerUtil::localizedDaysHours(int days, int hours) { return inDays(days, hours).getBoth(); }
string LMTimerUtil::localizedDaysHoursShort(int days, int hours) { return inDays(days, hours).getBothShort(); }

void LMTimerUtil::normalizeHours(int& hours, int& minutes) { inHours(hours, minutes).normalize(hours, minutes); }
string LMTimerUtil::localizedHoursNumber(int hours, int minutes) { return inHours(hours, minutes).getNumber(); }
string LMTimerUtil::localizedUnitHours(int hours, int minutes) { return inHours(hours, minutes).getUnit(); }
string LMTimerUtil::localizedUnitHoursShort(int hours, int minutes) { return inHours(hours, minutes).getUnitShort(); }
string LMTimerUtil::localizedHours(int hours, int minutes) { return inHours(hours, minutes).getText(); }
string LMTimerUtil::localizedHoursShort(int hours, int minutes) { return inHours(hours, minutes).getTextShort(); }
string LMTimerUtil::localizedHoursMinutes(int hours, int minutes) { return inHours(hours, minutes).getBoth(); }
string LMTimerUtil::localizedHoursMinutesShort(int hours, int minutes) {
    return inHours(hours, minutes).getBothShort();
}

void LMTimerUtil::normalizeMinutes(int& minutes, int& seconds) {
    inMinutes(minutes, seconds).normalize(minutes, seconds);
}
string LMTimerUtil::localizedMinutesNumber(int minutes, int seconds) { return inMinutes(minutes, seconds).getNumber(); }
string LMTimerUtil::localizedUnitMinutes(int minutes, int seconds) { return inMinutes(minutes, seconds).getUnit(); }
string LMTimerUtil::localizedUnitMinutesShort(int minutes, int seconds) {
    return inMinutes(minutes, seconds).getUnitShort();
}
string LMTimerUtil::localizedMinutes(int minutes, int seconds) { return inMinutes(minutes, seconds).getText(); }
string LMTimerUtil::localizedMinutesShort(int minutes, int seconds) {
    return inMinutes(minutes, seconds).getTextShort();
}
string LMTimerUtil::localizedMinutesSeconds(int minutes, int seconds) { return inMinutes(minutes, seconds).getBoth(); }
string LMTimerUtil::localizedMinutesSecondsShort(int minutes, int seconds) {
    return inMinutes(minutes, seconds).getBothShort();
}

string LMTimerUtil::localizedSecondsNumber(int seconds) { return std::to_string(seconds); }
string LMTimerUtil::localizedUnitSeconds(int seconds) {
    return localized(seconds < 2 ? kSecond.singular : kSecond.plural);
}
string LMTimerUtil::localizedUnitSecondsShort(int) { return localized(kSecond.brief); }
string LMTimerUtil::localizedSeconds(int seconds) { return formatUnit(seconds, kSecond); }
string LMTimerUtil::localizedSecondsShort(int seconds) { return formatUnitShort(seconds, kSecond); }

bool LMTimerUtil::hasSpace() {
    using enum LMLanguageType;
    const LMLanguageType language = LMLanguageManager::currentGameLanguage();
    return language != SimpleChinese && language != TraditionalChinese && language != Japanese;
}

bool LMTimerUtil::isCommaFloat() {
    using enum LMLanguageType;
    switch (LMLanguageManager::currentGameLanguage()) {
        case French: case Italian: case German: case Spanish: case Dutch: case Russian: case Portuguese:
        case Norwegian: case Turkish: case Vietnamese: return true;
        default: return false;
    }
}

}  // namespace lumaro2d
