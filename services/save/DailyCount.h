#pragma once

namespace lumaro2d {
class LMCoding;
}

// Counts what the player may do a few times a day with a pause between, such as watching a rewarded video. Days are
// those of the device's calendar. `record` is the record that holds the count. It is marked as changed when the count
// changes.
struct DailyCount {
    double last = 0;                // seconds since 1970; 0: never
    int today = 0;                  // how often on the day of `last`

    int getToday(lumaro2d::LMCoding* record);                   // starts again from 0 on a new day
    int getRemaining(lumaro2d::LMCoding* record, int limit);    // never below 0

    // Seconds until it may be done again: after the pause or, when `limit` is reached, at midnight. Midnight also ends
    // the pause. 0 or less: now.
    double getCoolTime(lumaro2d::LMCoding* record, int limit, double pause);
};
