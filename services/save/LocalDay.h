#pragma once

// Calendar days on the device's clock and in its time zone. Times are seconds since 1970.
class LocalDay {
public:
    static bool isSame(double first, double second);
    static double nextMidnight(double time);        // the end of the day that holds the time
};
