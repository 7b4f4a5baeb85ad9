#include "framework/date/DateUtil.h"

#include <algorithm>
#include <chrono>

#include "framework/values/LMString.h"

using namespace lumaro2d;

// Reads a year, month or day. The limits lie far beyond any date, but are small enough to calculate with.
static int readField(const std::string& text) { return std::clamp(LMString::intValue(text), -10000, 10000); }

bool DateUtil::parseUTCDate(const std::string& text, double& out) {
    const auto parts = LMString::componentsSeparatedByStringV(text, "-", false);
    if (parts.size() < 3) return false;

    // Not `timegm`, which ends in 2038 on phones with 32 bits.
    using namespace std::chrono;
    const year_month month = year(readField(parts[0])) / January + months(readField(parts[1]) - 1);
    const sys_days day = sys_days(month / 1) + days(readField(parts[2]) - 1);
    out = duration<double>(day.time_since_epoch()).count();
    return true;
}
