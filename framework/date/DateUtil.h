#pragma once

#include <string>

// Dates as configurations write them.
class DateUtil {
public:
    // "2024-12-6" gives the start of that day in UTC, in seconds since 1970. False leaves `out` as it was.
    static bool parseUTCDate(const std::string& text, double& out);
};
