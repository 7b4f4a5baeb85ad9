#include "framework/date/LMDate.h"

#include <cstdlib>
#include <ctime>

#include <dlfcn.h>
#include <gtest/gtest.h>

#include "engine/base/Clock.h"
#include "framework/archive/LMCoder.h"
#include "framework/date/LMDateTimer.h"

using namespace engine;
using namespace lumaro2d;

// Like `mktime` on phones it returns -1 for an hour that the change to summer time skips, unless `tm_isdst` is set.
extern "C" std::time_t mktime(std::tm* date) noexcept {
    static const auto next = reinterpret_cast<decltype(&std::mktime)>(dlsym(RTLD_NEXT, "mktime"));
    std::tm asked = *date, found = *date;
    const std::time_t time = next(&found);
    std::tm shown = found;
    if (date->tm_isdst < 0 && timegm(&asked) != timegm(&shown)) return -1;
    *date = found;
    return time;
}

namespace {
// The device stands in a zone whose clocks change on 31 March and 27 October 2024, at 2 and 3 in the night.
class Date : public testing::Test {
protected:
    Date() {
        setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
        tzset();
    }
    ~Date() override {
        unsetenv("TZ");
        tzset();
        Clock::unfreeze();
    }

    static LMDate* at(int year, int month, int day, int hour, int minute = 0, int second = 0) {
        LMDate* date = LMDate::createWithSecondsSince1970(1700000000);
        date->setDay(1);                        // every month has this day
        date->setYear(year);
        date->setMonth(month);
        date->setDay(day);
        date->setHour(hour);
        date->setMinute(minute);
        date->setSecond(second);
        return date;
    }

    static std::string text(const LMDate* date) { return date->getString(LMDate::StringFormat::DateTime); }
};
}  // namespace

TEST_F(Date, ReadsLocalCalendarFields) {
    const LMDate* date = LMDate::createWithSecondsSince1970(1711843200.75);     // a Sunday, an hour before summer time
    EXPECT_EQ(2024, date->getYear());
    EXPECT_EQ(3, date->getMonth());
    EXPECT_EQ(31, date->getDay());
    EXPECT_EQ(1, date->getHour());
    EXPECT_EQ(7, date->getWeekday());
    EXPECT_EQ(1, at(2024, 4, 1, 0)->getWeekday());
    EXPECT_EQ("2024-03-31 01:00:00", text(date));
    EXPECT_EQ("2024-03-31", date->getString(LMDate::StringFormat::Date));
    EXPECT_EQ("01:00:00", date->getString(LMDate::StringFormat::Time));
}

TEST_F(Date, FindsTheNextLocalMidnight) {
    struct Case {
        LMDate* moment;
        const char* midnight;
        double hours;                           // from one midnight to the next
    };
    const Case cases[] = {
        {at(2024, 5, 10, 12, 30, 7), "2024-05-11 00:00:00", 24}, {at(2024, 12, 31, 23, 59), "2025-01-01 00:00:00", 24},
        {at(2024, 2, 29, 0), "2024-03-01 00:00:00", 24}, {at(2024, 3, 31, 1), "2024-04-01 00:00:00", 23},
        {at(2024, 3, 31, 12), "2024-04-01 00:00:00", 23}, {at(2024, 3, 30, 12), "2024-03-31 00:00:00", 24},
        {at(2024, 10, 27, 1), "2024-10-28 00:00:00", 25}, {at(2024, 10, 27, 12), "2024-10-28 00:00:00", 25},
        {at(2024, 3, 30, 2, 30), "2024-03-31 00:00:00", 24},       // an hour that the next day doesn't have
    };
    for (const Case& each : cases) {
        LMDate next(each.moment);
        next.setDay(next.getDay() + 1);
        next.setHour(0);
        next.setMinute(0);
        next.setSecond(0);
        EXPECT_EQ(each.midnight, text(&next));

        LMDate start(each.moment);
        start.setHour(0);
        start.setMinute(0);
        start.setSecond(0);
        EXPECT_EQ(each.hours * 3600, next - start) << each.midnight;
    }
}

TEST_F(Date, SettersCarryOverAndLoseFractions) {
    LMDate date(at(2024, 1, 15, 8));
    date += 0.5;
    date.setDay(32);
    EXPECT_EQ("2024-02-01 08:00:00", text(&date));
    EXPECT_EQ(at(2024, 2, 1, 8)->getSecondsSince1970(), date.getSecondsSince1970());
    date.setDay(0);
    date.setMonth(13);
    date.setHour(24);
    EXPECT_EQ("2025-02-01 00:00:00", text(&date));
}

TEST_F(Date, ADamagedMomentHasNoCalendar) {
    for (double seconds : {1e300, -1e300}) {
        const LMDate* date = LMDate::createWithSecondsSince1970(seconds);
        EXPECT_EQ(0, date->getHour());
        EXPECT_FALSE(text(date).empty());
    }
}

TEST_F(Date, ComparesWithinATinyTolerance) {
    const LMDate* a = LMDate::createWithSecondsSince1970(0.1 + 0.2);
    const LMDate* b = LMDate::createWithSecondsSince1970(0.3);
    const LMDate* later = LMDate::createWithSecondsSince1970(5);
    EXPECT_TRUE(*a == b && *a <= *b && *a >= *b && *a > *b);
    EXPECT_TRUE(*a < later && *a != later && *later >= a);

    const LMDate* none = nullptr;
    EXPECT_FALSE(*a == none || *a < none || *a > none || *a <= none || *a >= none);
    EXPECT_TRUE(*a != none);
}

TEST_F(Date, MeasuresFromTheDevicesClock) {
    Clock::freeze(1700000000.123456);
    const LMDate* now = LMDate::now();
    EXPECT_EQ(1700000000.123456, now->getSecondsSince1970());
    EXPECT_EQ(0, *LMDate::createWithSinceDate(nullptr, 3600) - now);
    EXPECT_EQ(3600, *LMDate::createWithSinceDate(now, 3600) - now);
    EXPECT_EQ(-60, *LMDate::createWithSecondsSinceNow(-60) - *now);
    EXPECT_EQ(now->getSecondsSince1970(), now->timeIntervalSinceDate(nullptr));

    const LMDateTimer* start = LMDateTimer::now();
    const LMDateTimer* alarm = LMDateTimer::createWithSecondsSinceNow(5);
    Clock::advance(2);
    EXPECT_DOUBLE_EQ(3, *alarm - nullptr);
    EXPECT_DOUBLE_EQ(2, *LMDateTimer::now() - start);
    EXPECT_DOUBLE_EQ(7, LMDateTimer(*LMDateTimer::createWithSinceDate(start, 4) + 3) - start);
}

TEST_F(Date, IsArchivedExactly) {
    LMCoder* coder = LMCoder::create();
    LMDate::createWithSecondsSince1970(1700000000.123456)->encodeWithCoder(coder);
    LMDate read;
    read.getYear();
    read.initWithCoder(coder);
    EXPECT_EQ(1700000000.123456, read.getSecondsSince1970());
    EXPECT_EQ(2023, read.getYear());
    read.initWithCoder(LMCoder::create());
    EXPECT_EQ(1700000000.123456, read.getSecondsSince1970());
}
