#include "framework/date/LMDateOnline.h"

#include <set>
#include <thread>

#include <gtest/gtest.h>

#include "desktop/host/HttpServer.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/JavaBridge.h"
#include "framework/date/LMDate.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr double kServerTime = 1700000000;
constexpr const char* kGoodReply = R"({"zone": 1, "servertimestamp": 1.7e12})";
constexpr const char* kNobody = "http://127.0.0.1:1";          // refuses every connection

// A server that knows the time at "/time" and answers as the test says at "/other".
class DateOnline : public testing::Test {
protected:
    ~DateOnline() override {
        LMDateOnline::removeAllListeners();
        Clock::unfreeze();
        JavaBridge::clear();
    }

    std::string url(const std::string& path) { return "http://" + server.getAddress() + path; }

    // Runs frames until the fetch is over.
    void fetch(const std::vector<std::string>& servers) {
        LMDateOnline::setServers(servers);
        LMDateOnline::updateServerTime(0.4f);           // less than a second counts as one
        runFramesUntil([] { return !LMDateOnline::isUpdating(); });
        ASSERT_FALSE(LMDateOnline::isUpdating());
    }

    HttpServer::Reply other;
    HttpServer server{[this](const std::string& request) {
        return request == "GET /time" ? HttpServer::Reply{kGoodReply} : other;
    }};
    Ref owner;
};
}  // namespace

TEST_F(DateOnline, AsksTheNextServerUntilOneTellsTheTime) {
    const HttpServer::Reply replies[] = {
        {""}, {"soon"}, {"{}"}, {"null"}, {"[1.7e12]"}, {"{\"servertimestamp\": 1.7e12"}, {std::string(200000, '[')},
        {R"({"servertimestamp": null})"}, {R"({"servertimestamp": "soon"})"}, {R"({"servertimestamp": -1})"},
        {R"({"servertimestamp": 0})"}, {R"({"servertimestamp": 1.7e9})"}, {R"({"servertimestamp": 1.7e15})"},
        {R"({"servertimestamp": [5]})"}, {.body = kGoodReply, .status = 500},
        {.silent = true},
    };
    int answers = 0;
    for (const HttpServer::Reply& reply : replies) {
        SCOPED_TRACE(reply.silent ? "silence" : reply.body.substr(0, 40));
        other = reply;
        double heard = 0;
        LMDateOnline::addSuccessListener(&owner, [&](LMDate* date) {
            heard = date->getSecondsSince1970();
            ++answers;
        });
        fetch({kNobody, url("/other"), "", url("/time")});
        EXPECT_EQ(kServerTime, heard);
        LMDateOnline::removeSuccessListenerForTarget(&owner);
    }
    EXPECT_EQ(static_cast<int>(std::size(replies)), answers);           // none to a listener that was removed
    EXPECT_EQ(2 * static_cast<int>(std::size(replies)), server.getRequestCount());
}

TEST_F(DateOnline, GoesOnByTheBootClockWhateverThePlayerSets) {
    Clock::freeze(1000);
    other = {R"({"servertimestamp": "1700000000000"})"};        // a number in quotes is read, too
    fetch({url("/other")});
    Clock::advance(60);
    EXPECT_EQ(kServerTime + 60, LMDateOnline::serverDate()->getSecondsSince1970());
    Clock::freeze(9000);                                        // the device's clock is moved, the boot clock isn't
    EXPECT_NEAR(kServerTime + 60, LMDateOnline::serverDate()->getSecondsSince1970(), 1e-6);

    fetch({kNobody});                                           // an older answer stays
    EXPECT_TRUE(LMDateOnline::isUpdated());
    EXPECT_NEAR(kServerTime + 60, LMDateOnline::serverDate()->getSecondsSince1970(), 1e-6);

    double upTime = 500;
    JavaBridge::provide("Lumaro2D/Date/LMDateBoot", "getSystemRealUpTime", [&] { return upTime; });
    fetch({url("/time")});
    upTime = 520;
    EXPECT_EQ(kServerTime + 20, LMDateOnline::serverDate()->getSecondsSince1970());
    upTime = -1;                                                // without a boot clock the device's own is used
    Clock::advance(7);
    EXPECT_EQ(kServerTime + 7, LMDateOnline::serverDate()->getSecondsSince1970());
}

TEST_F(DateOnline, TheTimeThatAnAnswerWaitsForTheNextFrameCounts) {
    Clock::freeze(1000);
    LMDateOnline::setServers({url("/time")});
    LMDateOnline::updateServerTime(5);
    HttpClient::send(url("/other"), HttpClient::Method::Get, {});      // sent only after the answer to the first
    while (server.getRequestCount() < 2) std::this_thread::yield();
    Clock::advance(3600);                                       // the player was away
    runFramesUntil([] { return !LMDateOnline::isUpdating(); });
    EXPECT_EQ(kServerTime + 3600, LMDateOnline::serverDate()->getSecondsSince1970());
}

TEST_F(DateOnline, ReportsOneFailureForAllServers) {
    for (const std::vector<std::string>& servers : {std::vector<std::string>{kNobody, kNobody}, {"", ""}, {}}) {
        int failures = 0;
        LMDateOnline::addFailureListener(&owner, [&] {
            EXPECT_FALSE(LMDateOnline::isUpdating());
            ++failures;
        });
        fetch(servers);
        EXPECT_EQ(1, failures);
        LMDateOnline::removeAllListenersForTarget(&owner);
    }
}

TEST_F(DateOnline, BeginsWithEitherOfTheFirstTwoServers) {
    std::string asked;
    HttpServer failing{[&](const std::string& request) {
        asked += request.back();
        return HttpServer::Reply{"", 500};
    }};
    std::set<std::string> orders;
    Random::seed(1);
    for (int i = 0; i < 20; ++i) {
        asked.clear();
        std::vector<std::string> servers;
        for (const char* name : {"/1", "/2", "/3", "/4"}) servers.push_back("http://" + failing.getAddress() + name);
        fetch(servers);
        orders.insert(asked);
    }
    EXPECT_EQ((std::set<std::string>{"1234", "2134"}), orders);
}

TEST_F(DateOnline, ListenersMayChangeTheListWhileTheyAreCalled) {
    std::string called;
    Ref second;
    Ref* dialog = new Ref;
    LMDateOnline::addSuccessListener(&owner, [&](LMDate*) {
        EXPECT_TRUE(LMDateOnline::isUpdating());
        LMDateOnline::updateServerTime(5);                      // does nothing: the update isn't over yet
        called += "a";
        LMDateOnline::removeAllListeners();
        LMDateOnline::addFailureListener(&second, [&] { called += "f"; });
        LMDateOnline::addSuccessListener(&second, [&](LMDate*) { called += "s"; });
        dialog->release();                                      // it is the next listener to be called
    });
    LMDateOnline::addSuccessListener(dialog, [&](LMDate*) { called += std::to_string(dialog->getUseCount()); });
    LMDateOnline::addSuccessListener(nullptr, [&](LMDate*) { called += "null"; });
    fetch({url("/time")});
    EXPECT_EQ("a1", called);
    fetch({url("/time")});
    fetch({kNobody});
    EXPECT_EQ("a1sf", called);
}

TEST_F(DateOnline, BeforeTheFirstAnswerTellsTheDevicesTime) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");             // a process in which nothing was fetched yet
    EXPECT_EXIT({
        Clock::freeze(1000);
        const bool isLocal = LMDateOnline::serverDate()->getSecondsSince1970() == 1000;
        std::exit(isLocal && !LMDateOnline::isUpdated() ? 0 : 1);
    }, testing::ExitedWithCode(0), "Warning: server date is not updated! return local date.");
}
