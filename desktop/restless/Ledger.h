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

    void compareWithLastRun();                      // to be called when the records have been read
    void hear(const std::string& hostCall);         // takes what the listener of a `DesktopHost` gets
    void check();                                   // called after each frame
    void accept();                                  // takes what the player owns now as right
    bool expectsVideo() const;                      // true while a video plays and just after it

private:
    bool isWaiting(const Diary::Order& order) const;
    Holdings addOrders(Holdings holdings);          // adds the rewards of orders delivered since the last call
    void checkVideo(const Holdings& now);
    void checkCounters(const Holdings& now);
    void complain(const std::string& what) { diary.complain(what); }

    Diary& diary;
    int watchedVideos = 0;                          // those that the game has not reported to analytics yet
    const VideoPromise* promise = nullptr;          // what the latest video has to pay
    double videoStart = -100;                       // when the latest video began
    double promiseEnd = 0;                          // when the video must have paid; 0: nothing is due
    Holdings beforePromise;                         // what the player owned when the video ended
    double nextLook = 0;                            // when the counters are checked again
    std::string suspicion;                          // the latest finding: a fault if the next check repeats it
};
