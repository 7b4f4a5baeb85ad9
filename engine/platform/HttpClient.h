#pragma once

#include <functional>
#include <string>

namespace engine {

struct HttpResponse {
    bool succeeded = false;     // the transfer worked and the status is 200 to 299
    int status = 0;             // 0 when no server answered
    std::string body;
    double arrived = 0;         // time on `Clock::sinceBoot`; `done` may run much later, when the player returns
};

// Requests over http and https, one after another on a thread of their own.
class HttpClient {
public:
    enum class Method { Get, Post };

    // Timeouts of all later requests, at least 1 second. `totalSeconds` limits the whole request, connecting included.
    static void setTimeouts(int connectSeconds, int totalSeconds);

    // `done` runs once, on the game's thread, at the start of a frame, after a failure too.
    static void send(const std::string& url, Method method, std::function<void(const HttpResponse&)> done);

    // Whether a request is still running. When this has become false, the next frame calls `done` for all answers.
    static bool isBusy();
};

}  // namespace engine
