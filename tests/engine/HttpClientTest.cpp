#include <atomic>
#include <chrono>
#include <cstdlib>
#include <thread>
#include <vector>

#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <unistd.h>

#include "engine/platform/HttpClient.h"
#include "engine/platform/InputQueue.h"

using namespace engine;

namespace {
// A real server on this machine, one connection after another. "/silent" is never answered, and a megabyte of
// header lines follows the body of "/trailers".
class Server {
public:
    Server() {
        setenv("no_proxy", "*", 1);
        listener = socket(AF_INET, SOCK_STREAM, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        socklen_t size = sizeof address;
        bind(listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(listener, 8);
        getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size);
        url = "127.0.0.1:" + std::to_string(ntohs(address.sin_port));
        thread = std::thread([this] { serve(); });
    }
    ~Server() {
        shutdown(listener, SHUT_RDWR);
        thread.join();
        close(listener);
        for (int connection : silent) close(connection);
    }

    std::string url;                // without a scheme
    std::atomic<int> requests = 0;

private:
    void serve() {
        for (int connection; (connection = accept(listener, nullptr, nullptr)) >= 0;) {
            std::string request;
            char piece[1024];
            while (request.find("\r\n\r\n") == std::string::npos) {
                const ssize_t count = read(connection, piece, sizeof piece);
                if (count <= 0) break;
                request.append(piece, count);
            }
            const std::string line = request.substr(0, request.find(" HTTP"));
            ++requests;
            if (line == "GET /silent") {
                silent.push_back(connection);
                continue;
            }
            const char* head = line == "GET /moved" ? "302 Found\r\nLocation: /there"
                             : line == "GET /missing" ? "404 Not Found" : "200 OK";
            std::string answer = std::string("HTTP/1.1 ") + head + "\r\nConnection: close\r\nContent-Length: "
                               + std::to_string(line.size()) + "\r\n\r\n" + line;
            if (line == "GET /trailers") {
                answer = "HTTP/1.1 200 OK\r\nTransfer-Encoding: chunked\r\n\r\n2\r\nOK\r\n0\r\n";
                for (int i = 0; i < 1100; ++i) answer += "More: " + std::string(1000, 'a') + "\r\n";
                answer += "\r\n";
            }
            send(connection, answer.data(), answer.size(), MSG_NOSIGNAL);
            close(connection);
        }
    }

    int listener;
    std::vector<int> silent;
    std::thread thread;
};

struct NoReceiver : InputQueue::Receiver {
    void onTouch(InputQueue::Phase, int, const Vec2&) override {}
    void onKey(KeyCode, bool) override {}
    void onText(const std::string&) override {}
};

// Runs frames until it is so; false after ten seconds.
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
    Server server;
    const Case cases[] = {
        {"http://" + server.url, Get, true, 200, "GET /"},
        {server.url + "/bare", Get, true, 200, "GET /bare"},
        {server.url + "/form", Post, true, 200, "POST /form"},
        {server.url + "/moved", Get, true, 200, "GET /there"},
        {server.url + "/missing", Get, false, 404, "GET /missing"},
        {server.url + "/trailers", Get, false, 200, "OK"},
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
    Server server;
    std::vector<std::string> answers;
    HttpClient::setTimeouts(0, 0);          // taken as one second, not as "for ever"
    for (const char* path : {"/silent", "/next"}) {
        HttpClient::send(server.url + path, HttpClient::Method::Get,
                         [&](const HttpResponse& response) { answers.push_back(response.body); });
    }
    HttpClient::setTimeouts(30, 60);
    ASSERT_TRUE(waitFor([&] { return answers.size() == 2; }));
    EXPECT_EQ((std::vector<std::string>{"", "GET /next"}), answers);
}

TEST(HttpClient, TheProcessEndsDuringARequest) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    EXPECT_EXIT({
        auto* server = new Server;
        HttpClient::send(server->url + "/silent", HttpClient::Method::Get, nullptr);
        HttpClient::send(server->url + "/never", HttpClient::Method::Get, nullptr);
        if (!waitFor([server] { return server->requests == 1; })) std::_Exit(1);
        std::exit(0);
    }, testing::ExitedWithCode(0), "");
}
