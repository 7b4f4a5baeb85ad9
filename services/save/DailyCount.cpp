#include "services/save/DailyCount.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "services/save/ChangeField.h"
#include "services/save/LocalDay.h"

using namespace engine;
using namespace lumaro2d;

int DailyCount::getToday(LMCoding* record) {
    if (last > 0 && !LocalDay::isSame(Clock::now(), last)) changeField(record, today, 0);
    return today;
}

int DailyCount::getRemaining(LMCoding* record, int limit) { return std::max(limit - getToday(record), 0); }

double DailyCount::getCoolTime(LMCoding* record, int limit, double pause) {
    const double now = Clock::now();
    const double toMidnight = LocalDay::nextMidnight(last) - now;
    if (getRemaining(record, limit) == 0) return toMidnight;
    if (last > now) changeField(record, last, now);             // the clock was set back
    return std::min(toMidnight, std::max(last + pause - now, 0.0));
}
