#pragma once

#include <string>

#include "desktop/restless/Diary.h"

namespace engine {
class Ref;
}

// Watches the player's possessions from frame to frame and from run to run: each jewel that comes or goes is reported
// to analytics, a paid order is delivered once, a video pays when it was watched, and a killed game loses nothing.
class Ledger {
public:
    explicit Ledger(Diary& diary) : diary(diary) {}

    void compareWithLastRun();                      // the records have been read
    void hear(const std::string& hostCall);         // of a `DesktopHost`
    void check();                                   // after each frame
    void accept();                                  // the player was given something from outside

private:
    bool isWaiting(const Diary::Order& order) const;
    Holdings addOrders(Holdings holdings);          // with what has been delivered since
    void complain(const std::string& what) { diary.complain(what); }

    Diary& diary;
    int watchedVideos = 0;                          // that have not paid yet
};
