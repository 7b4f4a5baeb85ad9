#pragma once

#include <string>

#include "desktop/restless/Diary.h"

namespace engine {
class Ref;
}
struct VideoPromise;

// Watches the player's possessions from frame to frame and from run to run: each jewel that comes or goes is reported
// to analytics, a paid order is delivered once, a video pays what its button promised when it was watched, a killed game
// loses nothing, and counters show what the player has.
class Ledger {
public:
    explicit Ledger(Diary& diary) : diary(diary) {}

    void compareWithLastRun();                      // the records have been read
    void hear(const std::string& hostCall);         // of a `DesktopHost`
    void check();                                   // after each frame
    void accept();                                  // the player was given something from outside
    bool expectsVideo() const;                      // one plays, or has ended just now

private:
    bool isWaiting(const Diary::Order& order) const;
    Holdings addOrders(Holdings holdings);          // with what has been delivered since
    void checkVideo(const Holdings& now);
    void checkCounters(const Holdings& now);
    void complain(const std::string& what) { diary.complain(what); }

    Diary& diary;
    int watchedVideos = 0;                          // that analytics have not heard of yet
    const VideoPromise* promise = nullptr;          // of the latest video
    double videoStart = -100;                       // of the latest
    double promiseEnd = 0;                          // when it must have been kept; 0: it has, or there is none yet
    Holdings beforePromise;
    double nextLook = 0;                            // at the counters
    std::string suspicion;                          // from the last one
};
