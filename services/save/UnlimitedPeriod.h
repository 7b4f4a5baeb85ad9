#pragma once

// A time during which lives, battery or a booster cost nothing. Seconds since 1970 on the device's clock; 0: unset.
struct UnlimitedPeriod {
    double begin = 0;
    double end = 0;

    bool isRunning(double now) const { return begin > 0 && end > 0 && begin <= now && now <= end; }
    bool isOver(double now) const { return end > 0 && now > end; }

    // Starts a period or adds to one. One that begins in the future, since the clock was set back, starts now.
    void extend(double now, double seconds);
    void clear() { *this = {}; }
    bool operator==(const UnlimitedPeriod&) const = default;
};
