#pragma once

#include <string>

// Hours, minutes and seconds: "01:02:03". Negative times count as 0.
std::string getClockText(double seconds);

// The same without the hours when there are none: "02:03".
std::string getShortClockText(double seconds);
