#include "framework/date/LMDate.h"

#include <cstdio>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "framework/values/LMNumber.h"

using namespace engine;

namespace lumaro2d {

LMDate* LMDate::now() { return finishCreate(new LMDate(), true); }

LMDate* LMDate::createWithSecondsSinceNow(double seconds) {
    LMDate* date = now();
    date->addSeconds(seconds);
    return date;
}

LMDate* LMDate::createWithSecondsSince1970(double seconds) {
    LMDate* date = now();
    date->setSeconds(seconds);
    return date;
}

LMDate* LMDate::createWithSinceDate(const LMDate* date, double seconds) {
    return date ? createWithSecondsSince1970(date->seconds + seconds) : now();
}

LMDate::LMDate() : LMDate(nullptr) {}

LMDate::LMDate(const LMDate* other) : seconds(other ? other->seconds : Clock::now()) {}

LMDate& LMDate::operator=(const LMDate& other) {
    setSeconds(other.seconds);
    return *this;
}

void LMDate::setSeconds(double value) {
    seconds = value;
    calendar.reset();
}

LMDate& LMDate::operator+=(double value) {
    addSeconds(value);
    return *this;
}

LMDate LMDate::operator+(double value) const {
    LMDate result(this);
    result.addSeconds(value);
    return result;
}

bool LMDate::isEqual(const LMDate& other) const { return LMNumber::isDoubleEqual(seconds, other.seconds); }

int LMDate::getYear() const { return loadTimestruct().tm_year + 1900; }

int LMDate::getMonth() const { return loadTimestruct().tm_mon + 1; }

int LMDate::getDay() const { return loadTimestruct().tm_mday; }

int LMDate::getHour() const { return loadTimestruct().tm_hour; }

int LMDate::getMinute() const { return loadTimestruct().tm_min; }

int LMDate::getSecond() const { return loadTimestruct().tm_sec; }

int LMDate::getWeekday() const {
    const int weekday = loadTimestruct().tm_wday;
    return weekday == 0 ? 7 : weekday;
}

void LMDate::setYear(int year) { setField(&std::tm::tm_year, year - 1900); }

void LMDate::setMonth(int month) { setField(&std::tm::tm_mon, month - 1); }

void LMDate::setDay(int day) { setField(&std::tm::tm_mday, day); }

void LMDate::setHour(int hour) { setField(&std::tm::tm_hour, hour); }

void LMDate::setMinute(int minute) { setField(&std::tm::tm_min, minute); }

void LMDate::setSecond(int second) { setField(&std::tm::tm_sec, second); }

// A date beyond the calendar's range, from a damaged file for example, has 0 in every field.
const std::tm& LMDate::loadTimestruct() const {
    if (!calendar) {
        const int64_t whole = LMNumber(seconds).int64Value();
        const auto time = static_cast<std::time_t>(whole);          // `time_t` has 32 bits on some phones
        calendar.emplace();
        if (time != whole || !localtime_r(&time, &*calendar)) *calendar = {};
    }
    return *calendar;
}

void LMDate::setField(int std::tm::*field, int value) {
    std::tm changed = loadTimestruct();
    changed.*field = value;
    changed.tm_isdst = -1;                      // makes `mktime` find out whether summer time applies
    std::time_t result = std::mktime(&changed);
    if (result == -1) {                         // phones accept an hour that is skipped in spring only as winter time
        changed.tm_isdst = 0;
        result = std::mktime(&changed);
    }
    if (result != -1) setSeconds(static_cast<double>(result));
}

std::string LMDate::getString(StringFormat format) const {
    char day[40], time[40];
    std::snprintf(day, sizeof day, "%04d-%02d-%02d", getYear(), getMonth(), getDay());
    std::snprintf(time, sizeof time, "%02d:%02d:%02d", getHour(), getMinute(), getSecond());
    if (format == StringFormat::Date) return day;
    if (format == StringFormat::Time) return time;
    return std::string(day) + " " + time;
}

void LMDate::encodeWithCoder(LMCoder* coder) { coder->encodeDoubleForKey(seconds, "s"); }

void LMDate::initWithCoder(LMCoder* coder) { setSeconds(coder->decodeDoubleForKey("s", seconds)); }

}  // namespace lumaro2d
