#include "framework/date/LMDateOnline.h"

#include <utility>

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/InputQueue.h"
#include "framework/BuildSettings.h"
#include "framework/date/LMDate.h"
#include "framework/date/LMDateBoot.h"
#include "framework/date/LMDateListener.h"
#include "framework/json/LMJson.h"
#include "framework/json/LMJsonObject.h"
#include "framework/platform/LMHttpRequest.h"
#include "framework/values/LMRandom.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr float kFirstServerShare = 0.7f;       // of all updates; the others ask the second server first
constexpr double kEarliest = 1e9, kLatest = 1e10;       // in seconds: 2001 and 2286; other answers are invalid

void removeListeners(Vector<LMDateListener*>& listeners, const Ref* target) {
    for (LMDateListener* listener : Vector<LMDateListener*>(listeners)) {
        if (listener->getTarget() == target) listeners.remove(listener);
    }
}

// Calls the current listeners. Keeps their targets alive, since a listener may close a dialog whose own listener is
// called after it.
template <class Call>
void notify(const Vector<LMDateListener*>& listeners, Call call) {
    const Vector<LMDateListener*> now = listeners;
    Vector<Ref*> targets;
    for (LMDateListener* listener : now) targets.add(listener->getTarget());
    for (LMDateListener* listener : now) call(listener);
}
}  // namespace

LMDateOnline* LMDateOnline::sharedInstance() {
    static auto* shared = new LMDateOnline;
    return shared;
}

LMDateOnline::LMDateOnline() : servers(kTimeServers.begin(), kTimeServers.end()) {}

void LMDateOnline::setServers(const std::vector<std::string>& urls) { sharedInstance()->servers = urls; }

void LMDateOnline::updateServerTime(float timeout) {
    LMDateOnline* online = sharedInstance();
    if (std::exchange(online->updating, true)) return;
    online->timeout = timeout;
    online->queue.assign(online->servers.begin(), online->servers.end());
    if (online->queue.size() > 1 && LMRandom::random0_1() >= kFirstServerShare) {
        std::swap(online->queue[0], online->queue[1]);
    }
    online->checkNextRequest();
}

bool LMDateOnline::isUpdating() { return sharedInstance()->updating; }

bool LMDateOnline::isUpdated() { return sharedInstance()->date; }

LMDate* LMDateOnline::serverDate() {
    const LMDateOnline* online = sharedInstance();
    if (!online->date) {
        Log::write("Warning: server date is not updated! return local date.");
        return LMDate::now();
    }
    const double boot = LMDateBoot().getSeconds();
    const bool hasBootClock = boot >= 0 && online->bootSeconds >= 0;
    return LMDate::createWithSinceDate(online->date, hasBootClock ? boot - online->bootSeconds
                                                                  : Clock::now() - online->wallSeconds);
}

void LMDateOnline::checkNextRequest() {
    const auto request = RefPtr<LMHttpRequest>::adopt(
        new LMHttpRequest(queue.empty() ? "" : queue.front(), LMHttpRequest::HttpMethod::Get));
    request->setTimeoutInterval(timeout);
    request->completionCallback = [this](LMHttpRequest*, const HttpResponse& response) {
        requestServerTimeCompleted(response);
    };
    // A server without an address fails like one that doesn't answer.
    if (!request->start()) InputQueue::call([this] { requestServerTimeCompleted({}); });
}

void LMDateOnline::requestServerTimeCompleted(const HttpResponse& response) {
    if (!updating || (response.succeeded && didLoadServerTimeResponse(response))) return;
    if (!queue.empty()) queue.pop_front();
    if (!queue.empty()) {
        checkNextRequest();
        return;
    }
    updating = false;
    notify(failureListeners, [](LMDateListener* listener) { listener->failureCallback(); });
}

bool LMDateOnline::didLoadServerTimeResponse(const HttpResponse& response) {
    const LMJsonObject* reply = LMJson::parseJson(response.body, true);
    const double seconds = reply ? reply->getDoubleForKey("servertimestamp") / 1000 : 0;
    if (!(seconds > kEarliest && seconds < kLatest)) return false;

    date = LMDate::createWithSecondsSince1970(seconds);
    const double waited = Clock::sinceBoot() - response.arrived;
    bootSeconds = LMDateBoot().getSeconds() - waited;
    wallSeconds = Clock::now() - waited;
    queue.clear();
    notify(successListeners, [this](LMDateListener* listener) { listener->successCallback(date); });
    updating = false;
    return true;
}

void LMDateOnline::addSuccessListener(Ref* target, std::function<void(LMDate*)> callback) {
    if (target) sharedInstance()->successListeners.add(LMDateListener::create(target, std::move(callback)));
}

void LMDateOnline::addFailureListener(Ref* target, std::function<void()> callback) {
    if (target) sharedInstance()->failureListeners.add(LMDateListener::create(target, std::move(callback)));
}

void LMDateOnline::removeSuccessListenerForTarget(Ref* target) {
    removeListeners(sharedInstance()->successListeners, target);
}

void LMDateOnline::removeFailureListenerForTarget(Ref* target) {
    removeListeners(sharedInstance()->failureListeners, target);
}

void LMDateOnline::removeAllListenersForTarget(Ref* target) {
    removeSuccessListenerForTarget(target);
    removeFailureListenerForTarget(target);
}

void LMDateOnline::removeAllListeners() {
    sharedInstance()->successListeners.clear();
    sharedInstance()->failureListeners.clear();
}

void LMDateOnline::reset() {
    removeAllListeners();
    LMDateOnline* online = sharedInstance();
    online->servers.assign(kTimeServers.begin(), kTimeServers.end());
    online->queue.clear();
    online->updating = false;
    online->date = nullptr;
}

}  // namespace lumaro2d
