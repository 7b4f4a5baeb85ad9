#pragma once

#include <ctime>
#include <optional>
#include <string>

#include "framework/archive/LMCoding.h"

namespace lumaro2d {

// A point in time, with calendar fields in the device's time zone. `now` reads the device's clock, which the player
// can change. Events that must not depend on that clock read `LMDateOnline::serverDate`.
class LMDate : public LMCoding {
public:
    enum class StringFormat { DateTime, Date, Time };

    static LMDate* now();
    static LMDate* create() { return now(); }
    static LMDate* createWithSecondsSinceNow(double seconds);
    static LMDate* createWithSecondsSince1970(double seconds);
    static LMDate* createWithSinceDate(const LMDate* date, double seconds);     // a null date gives now, without `seconds`

    LMDate();
    explicit LMDate(const LMDate* other);                   // without a date: now
    LMDate(const LMDate& other) : LMDate(&other) {}
    LMDate& operator=(const LMDate& other);

    double getSecondsSince1970() const { return seconds; }
    void addSeconds(double value) { setSeconds(seconds + value); }
    LMDate& operator+=(double value);
    LMDate operator+(double value) const;

    // Seconds from the other date to this one; null counts as 1970.
    double timeIntervalSinceDate(const LMDate* other) const { return seconds - (other ? other->seconds : 0); }
    double operator-(const LMDate* other) const { return timeIntervalSinceDate(other); }
    double operator-(const LMDate& other) const { return seconds - other.seconds; }

    // Dates are equal within a tiny tolerance. Every comparison with null is false.
    bool isEqual(const LMDate& other) const;
    bool operator==(const LMDate& other) const { return isEqual(other); }
    bool operator<(const LMDate& other) const { return seconds < other.seconds; }
    bool operator>(const LMDate& other) const { return seconds > other.seconds; }
    bool operator<=(const LMDate& other) const { return *this < other || isEqual(other); }
    bool operator>=(const LMDate& other) const { return *this > other || isEqual(other); }
    bool isEqual(const LMDate* other) const { return other && isEqual(*other); }
    bool operator==(const LMDate* other) const { return isEqual(other); }
    bool operator<(const LMDate* other) const { return other && *this < *other; }
    bool operator>(const LMDate* other) const { return other && *this > *other; }
    bool operator<=(const LMDate* other) const { return other && *this <= *other; }
    bool operator>=(const LMDate* other) const { return other && *this >= *other; }

    int getYear() const;
    int getMonth() const;                                   // 1 to 12
    int getDay() const;                                     // 1 to 31
    int getHour() const;
    int getMinute() const;
    int getSecond() const;
    int getWeekday() const;                                 // 1 Monday to 7 Sunday
    const std::tm& loadTimestruct() const;                  // all fields, as in the C library: months from 0

    // Values beyond the field's range carry over: day 32 of January is 1 February. Fractions of a second are lost.
    void setYear(int year);
    void setMonth(int month);
    void setDay(int day);
    void setHour(int hour);
    void setMinute(int minute);
    void setSecond(int second);

    std::string getString(StringFormat format) const;       // "2024-05-01 12:00:00", or only its date or time

    void encodeWithCoder(LMCoder* coder) override;
    void initWithCoder(LMCoder* coder) override;

private:
    void setSeconds(double value);
    void setField(int std::tm::*field, int value);

    double seconds;
    mutable std::optional<std::tm> calendar;                // the fields of `seconds`, cached when first read
};

}  // namespace lumaro2d
