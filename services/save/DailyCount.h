#pragma once

namespace lumaro2d {
class LMCoding;
}

// Counts what the player may do a few times a day with a pause between, such as watching a rewarded video. Days are
// those of the device's calendar. `record` is the one that holds the count: it is marked as changed with it.
struct DailyCount {
    double last = 0;                // seconds since 1970; 0: never
    int today = 0;                  // on the day of the last time

    int getToday(lumaro2d::LMCoding* record);                   // the first question of a new day starts from 0
    int getRemaining(lumaro2d::LMCoding* record, int limit);    // never below 0

    // Seconds until the next time: after the pause, but at midnight at the latest. 0 or less: now.
    double getCoolTime(lumaro2d::LMCoding* record, int limit, double pause);
};
