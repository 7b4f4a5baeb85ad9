#include <chrono>
#include <cstdlib>
#include <string>
#include <thread>
#include <vector>

#include <gtest/gtest.h>

#include "desktop/host/HttpServer.h"
#include "engine/platform/HttpClient.h"
#include "engine/platform/InputQueue.h"

using namespace engine;

namespace {
// The test server. It answers with the request itself. "/silent" gets no answer, and the answer to "/trailers" ends
// with a megabyte of header lines.
HttpServer::Reply answer(const std::string& request) {
    if (request == "GET /silent") return {.silent = true};
    if (request == "GET /moved") return {.status = 302, .headers = "Location: /there\r\n"};
    if (request == "GET /missing") return {.body = request, .status = 404};
    if (request != "GET /trailers") return {.body = request};
    std::string lines;
    for (int i = 0; i < 1100; ++i) lines += "More: " + std::string(1000, 'a') + "\r\n";
    return {.body = "OK", .trailers = lines};
}

struct NoReceiver : InputQueue::Receiver {
    void onTouch(InputQueue::Phase, int, const Vec2&) override {}
    void onKey(KeyCode, bool) override {}
    void onText(const std::string&) override {}
};

// Delivers the answers until the condition holds; false after ten seconds.
template <class Condition>
bool waitFor(Condition isSo) {
    NoReceiver receiver;
    for (int i = 0; i < 5000 && !isSo(); ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(2));
        InputQueue::deliver(receiver);
    }
    return isSo();
}
}  // namespace

TEST(HttpClient, AnswersInOrderOnTheMainThread) {
    struct Case {
        std::string url;
        HttpClient::Method method;
        bool succeeded;
        int status;
        std::string body;
    };
    using enum HttpClient::Method;
    const HttpServer server(answer);
    const Case cases[] = {
        {"http://" + server.getAddress(), Get, true, 200, "GET /"},
        {server.getAddress() + "/bare", Get, true, 200, "GET /bare"},
        {server.getAddress() + "/form", Post, true, 200, "POST /form"},
        {server.getAddress() + "/moved", Get, true, 200, "GET /there"},
        {server.getAddress() + "/missing", Get, false, 404, "GET /missing"},
        {server.getAddress() + "/trailers", Get, false, 200, "OK"},
        {"http://127.0.0.1:1/", Get, false, 0, ""},
        {"file:///etc/hostname", Get, false, 0, ""},
        {"", Get, false, 0, ""},
    };
    std::vector<HttpResponse> answers;
    const auto mainThread = std::this_thread::get_id();
    for (const Case& request : cases) {
        HttpClient::send(request.url, request.method, [&](const HttpResponse& response) {
            EXPECT_EQ(mainThread, std::this_thread::get_id());
            answers.push_back(response);
        });
    }
    ASSERT_TRUE(waitFor([&] { return answers.size() == std::size(cases); }));
    for (size_t i = 0; i < answers.size(); ++i) {
        EXPECT_EQ(cases[i].succeeded, answers[i].succeeded) << cases[i].url;
        EXPECT_EQ(cases[i].status, answers[i].status) << cases[i].url;
        EXPECT_EQ(cases[i].body, answers[i].body) << cases[i].url;
    }
}

TEST(HttpClient, ASilentServerHoldsNobodyUp) {
    const HttpServer server(answer);
    std::vector<std::string> answers;
    HttpClient::setTimeouts(0, 0);          // 0 means one second, not "no limit"
    for (const char* path : {"/silent", "/next"}) {
        HttpClient::send(server.getAddress() + path, HttpClient::Method::Get,
                         [&](const HttpResponse& response) { answers.push_back(response.body); });
    }
    HttpClient::setTimeouts(30, 60);
    ASSERT_TRUE(waitFor([&] { return answers.size() == 2; }));
    EXPECT_EQ((std::vector<std::string>{"", "GET /next"}), answers);
}

TEST(HttpClient, TheProcessEndsDuringARequest) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT({
        auto* server = new HttpServer(answer);
        HttpClient::send(server->getAddress() + "/silent", HttpClient::Method::Get, nullptr);
        HttpClient::send(server->getAddress() + "/never", HttpClient::Method::Get, nullptr);
        if (!waitFor([server] { return server->getRequestCount() == 1; })) std::_Exit(1);
        std::exit(0);
    }, testing::ExitedWithCode(0), "");
}
