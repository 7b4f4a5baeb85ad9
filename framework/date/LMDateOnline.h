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

// The time of the game's servers, which the player can't change by setting the device's clock. Each run of the game
// asks for it anew. From the latest answer on, the device's boot clock counts the seconds.
class LMDateOnline : public engine::Ref {
public:
    static LMDateOnline* sharedInstance();

    // Asks the servers one after another until one tells the time; does nothing while that is under way. The timeout is
    // in seconds, for each server.
    static void updateServerTime(float timeout);
    static bool isUpdating();                               // still true while success listeners are called
    static bool isUpdated();                                // whether a server has told the time in this run

    // The current time of the server. Before its first answer it is the device's time, with a warning in the log.
    static LMDate* serverDate();

    // A listener is called after each update until it is removed. `target` is the object that listens, and must remove
    // its listeners in its destructor at the latest; without a target nothing happens. Listeners that are added or
    // removed while others are being called count from the next update on.
    static void addSuccessListener(engine::Ref* target, std::function<void(LMDate*)> callback);
    static void addFailureListener(engine::Ref* target, std::function<void()> callback);
    static void removeSuccessListenerForTarget(engine::Ref* target);
    static void removeFailureListenerForTarget(engine::Ref* target);
    static void removeAllListenersForTarget(engine::Ref* target);
    static void removeAllListeners();

    static void reset();                                    // for tests: restores the state at program start

    // Replaces `kTimeServers`. They are asked in this order, but 30% of the updates begin with the second one.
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

    engine::RefPtr<LMDate> date;                            // the latest answer; null before the first
    double bootSeconds = 0, wallSeconds = 0;                // the device's clocks when that answer arrived

    Listeners successListeners, failureListeners;
};

}  // namespace lumaro2d
