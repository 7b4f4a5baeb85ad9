#include "framework/date/DateUtil.h"

#include <algorithm>
#include <ctime>

#include "framework/values/LMString.h"

using namespace lumaro2d;

// Far beyond any date, and small enough to calculate with.
static int readField(const std::string& text) { return std::clamp(LMString::intValue(text), -1000000, 1000000); }

bool DateUtil::parseUTCDate(const std::string& text, double& out) {
    const auto parts = LMString::componentsSeparatedByStringV(text, "-", false);
    if (parts.size() < 3) return false;

    std::tm date{};
    date.tm_year = readField(parts[0]) - 1900;
    date.tm_mon = readField(parts[1]) - 1;
    date.tm_mday = readField(parts[2]);
    const std::time_t seconds = timegm(&date);
    if (seconds == -1) return false;
    out = static_cast<double>(seconds);
    return true;
}
