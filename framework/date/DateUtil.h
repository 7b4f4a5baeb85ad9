#pragma once

#include <string>

// Parses the dates in configuration files.
class DateUtil {
public:
    // "2024-12-6" gives the start of that day in UTC, in seconds since 1970. On failure `out` keeps its value.
    static bool parseUTCDate(const std::string& text, double& out);
};
