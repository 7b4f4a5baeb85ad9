#pragma once

#include <string>

#include "desktop/restless/Diary.h"

namespace engine {
class Ref;
}
struct VideoPromise;

// Keeps account of what the player owns, from frame to frame and from run to run, and reports when something is wrong.
// The game has to tell analytics of each jewel that comes or goes, to deliver a paid order once, and to pay what was
// promised for a video. It may lose nothing when it is killed, and its counters have to show what the player has.
class Ledger {
public:
    explicit Ledger(Diary& diary) : diary(diary) {}

    void compareWithLastRun();                      // to be called when the records have been read
    void onHostCall(const std::string& hostCall);   // takes what `DesktopHost::listener` receives
    void check();                                   // called after each frame
    void acceptHoldings();                          // trusts what the player owns now, without a check
    bool expectsVideo() const;                      // true while a video plays and just after it

private:
    bool isWaiting(const Diary::Order& order) const;
    Holdings addOrders(Holdings holdings);          // adds the rewards of orders delivered since the last call
    void checkVideo(const Holdings& now);
    void checkCounters(const Holdings& now);
    void reportTrouble(const std::string& what) { diary.reportTrouble(what); }

    Diary& diary;
    int watchedVideos = 0;                          // those that the game has not reported to analytics yet
    const VideoPromise* promise = nullptr;          // what the latest video has to pay
    double videoStart = -100;                       // when the latest video began
    double promiseEnd = 0;                          // when the video must have paid; 0: nothing is due
    Holdings beforePromise;                         // what the player owned when the video ended
    double nextCheckTime = 0;                       // when the counters are checked again
    std::string suspicion;                          // the latest finding: a fault if the next check repeats it
};
