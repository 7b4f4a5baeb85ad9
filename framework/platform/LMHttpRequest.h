#pragma once

#include <functional>
#include <string>

#include "engine/base/RefPtr.h"

namespace engine {
struct HttpResponse;
}

namespace lumaro2d {

// One HTTP request. It keeps itself alive until its answer has been handled, and can then be started again.
class LMHttpRequest : public engine::Ref {
public:
    enum class HttpMethod { Get, Post };

    static LMHttpRequest* create(const std::string& url, HttpMethod method);

    LMHttpRequest(const std::string& url, HttpMethod method) : url(url), method(method) {}

    virtual HttpMethod getMethod() const { return method; }
    virtual void setMethod(HttpMethod value) { method = value; }
    virtual const std::string& getUrl() const { return url; }
    virtual void setUrl(const std::string& value) { url = value; }
    virtual float getTimeoutInterval() const { return timeoutInterval; }    // seconds
    virtual void setTimeoutInterval(float seconds) { timeoutInterval = seconds; }
    virtual engine::Ref* getUserData() const { return userData; }
    virtual void setUserData(engine::Ref* value) { userData = value; }
    virtual bool isLoading() const { return loading; }

    // False without an address, or while it runs already.
    virtual bool start();

    // Called on the main thread with the answer of the HTTP client.
    virtual void requestCompleted(const engine::HttpResponse& response);

    // Called once after each `start` that returned true, also when the request failed.
    std::function<void(LMHttpRequest*, const engine::HttpResponse&)> completionCallback;

private:
    std::string url;
    HttpMethod method;
    float timeoutInterval = 60;
    engine::RefPtr<engine::Ref> userData;
    bool loading = false;
};

}  // namespace lumaro2d
