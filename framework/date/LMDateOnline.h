#pragma once

#include <deque>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"

namespace engine {
struct HttpResponse;
}

namespace lumaro2d {

class LMDate;
class LMDateListener;

// The time of the game's servers, which the player can't move by setting the device's clock. It is fetched once or more
// in a run, never saved, and goes on by the device's boot clock in between.
class LMDateOnline : public engine::Ref {
public:
    static LMDateOnline* sharedInstance();

    // Asks the servers one after another until one tells the time; does nothing while that is under way. The timeout is
    // in seconds, for each server.
    static void updateServerTime(float timeout);
    static bool isUpdating();                               // still true while success listeners are called
    static bool isUpdated();                                // whether a server has told the time in this run

    // The server's time now; the device's own, with a warning, before the first answer.
    static LMDate* serverDate();

    // A listener hears of every fetch until it is removed. The target stands for its owner, which removes it at the
    // latest in its destructor; without a target nothing happens. What a listener adds or removes counts from the
    // next fetch.
    static void addSuccessListener(engine::Ref* target, std::function<void(LMDate*)> callback);
    static void addFailureListener(engine::Ref* target, std::function<void()> callback);
    static void removeSuccessListenerForTarget(engine::Ref* target);
    static void removeFailureListenerForTarget(engine::Ref* target);
    static void removeAllListenersForTarget(engine::Ref* target);
    static void removeAllListeners();

    static void reset();                                    // for tests: back to the start of the process

    // Replaces the build's own servers. They are asked in this order, sometimes the second one first.
    static void setServers(const std::vector<std::string>& urls);

private:
    using Listeners = engine::Vector<LMDateListener*>;

    LMDateOnline();

    void checkNextRequest();
    void requestServerTimeCompleted(const engine::HttpResponse& response);
    bool didLoadServerTimeResponse(const engine::HttpResponse& response);

    std::vector<std::string> servers;
    std::deque<std::string> queue;                          // the server that is being asked, then those after it
    bool updating = false;
    float timeout = 20;

    engine::RefPtr<LMDate> date;                            // the last answer; null before the first
    double bootSeconds = 0, wallSeconds = 0;                // the device's clocks when that answer arrived

    Listeners successListeners, failureListeners;
};

}  // namespace lumaro2d
