#include "ui/labels/ClockText.h"

#include <algorithm>
#include <cstdio>

std::string getClockText(double seconds) {
    const int left = std::max(static_cast<int>(seconds), 0);
    char text[32];
    std::snprintf(text, sizeof text, "%02d:%02d:%02d", left / 3600, left / 60 % 60, left % 60);
    return text;
}

std::string getShortClockText(double seconds) {
    const std::string text = getClockText(seconds);
    return seconds < 3600 ? text.substr(3) : text;
}
