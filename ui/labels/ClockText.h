#pragma once

#include <string>

// Seconds that are left, as a clock: "01:02:03". Below 0 it stands at 0.
std::string getClockText(double seconds);

// The same without the hours when there are none: "02:03".
std::string getShortClockText(double seconds);
