#include "services/save/LocalDay.h"

#include "framework/date/LMDate.h"

using namespace lumaro2d;

bool LocalDay::isSame(double first, double second) {
    auto* a = LMDate::createWithSecondsSince1970(first);
    auto* b = LMDate::createWithSecondsSince1970(second);
    return a->getYear() == b->getYear() && a->getMonth() == b->getMonth() && a->getDay() == b->getDay();
}

double LocalDay::nextMidnight(double time) {
    auto* date = LMDate::createWithSecondsSince1970(time);
    date->setDay(date->getDay() + 1);
    date->setHour(0);
    date->setMinute(0);
    date->setSecond(0);
    return date->getSecondsSince1970();
}
