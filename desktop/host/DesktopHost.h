#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "desktop/host/HttpServer.h"
#include "engine/base/RefPtr.h"
#include "engine/base/Value.h"
#include "engine/platform/JavaBridge.h"

namespace lumaro2d {
class LMJsonObject;
}

// Takes the place of the Java host, which the game has on a device, for the desktop program and for tests. A video
// lasts two seconds and gives its reward, purchases end as `settings` say, and remote configuration comes from a file.
// Delays pass with the game's frames and not in real time.
class DesktopHost : public engine::Ref {
public:
    enum class Purchases { Succeed, Refused, Pending };

    // May change at any time.
    struct Settings {
        std::string appVersion = "1.3.0";
        std::string appName = "Corvena";
        std::string remoteConfig;                   // a JSON file with keys and values; empty: the usual values
        Purchases purchases = Purchases::Succeed;
        bool hasVideos = true;                      // false: none can be loaded
        bool watchesVideos = true;                  // false: videos are left before their end, which pays nothing
        bool asksForConsent = false;                // whether ads need the player's consent, as in some countries
        int alertButton = 0;                        // what the player answers to the system's alerts
    };

    DesktopHost();
    ~DesktopHost() override;

    // The calls that the game made since the last time, such as "Ads/AdManager.staticShowAdVideo false true". Only the
    // latest ones when they are very many.
    std::vector<std::string> takeCalls();

    // Receives each call before it is answered. Also receives "watched" when a video was watched to its end, and "paid
    // PRODUCT ORDER" when a purchase succeeded, both before the game hears of it.
    std::function<void(const std::string& call)> listener;

    Settings settings;

private:
    enum class Ad { None, Loading, Ready };
    enum class Consent { Open, Accepted, Rejected };

    // One function for each group of the host's classes.
    void answerForApp();
    void answerForDevice();
    void answerForAds();
    void answerForConsent();
    void answerForAnalytics();
    void answerForRemoteConfig();
    void answerForStore();
    void answerForTime();

    void loadVideo();
    bool showVideo();
    void loadInterstitial();
    bool showInterstitial();
    void decideOnConsent(Consent decision);
    void readRemoteConfig();
    void finishPurchase(const std::string& product);

    template <class Function>
    void answer(const std::string& javaClass, const std::string& method, Function function) {
        answer(javaClass, method, std::function(std::move(function)));
    }
    template <class Result, class... Args>
    void answer(const std::string& javaClass, const std::string& method, std::function<Result(Args...)> function) {
        engine::JavaBridge::provide(javaClass, method, [=, this, name = javaClass + "." + method](Args... args) {
            note(name, {toText(args)...});
            return function(args...);
        });
    }
    void note(std::string call, const std::vector<std::string>& args);
    static std::string toText(const engine::Value& value) { return value.asString(); }
    static std::string toText(const std::vector<std::string>& texts);

    void later(double seconds, std::function<void()> action);
    void step(float dt);

    std::vector<std::string> calls;
    std::multimap<double, std::function<void()>> plans;     // what is still to happen, by its time
    double now = 0;

    int network = 0;                                // the ad network that the game has started
    bool keepsVideoReady = false;                   // loads the next video by itself
    Ad video = Ad::None;
    Ad interstitial = Ad::None;
    Consent consent = Consent::Open;
    bool bannerShown = false;
    int orders = 0;                                 // number of purchases paid in this run
    engine::RefPtr<lumaro2d::LMJsonObject> remoteValues;
    HttpServer timeServer;
};
