#include "framework/platform/LMHttpRequest.h"

#include "engine/platform/HttpClient.h"
#include "framework/values/LMNumber.h"

using namespace engine;

namespace lumaro2d {

LMHttpRequest* LMHttpRequest::create(const std::string& url, HttpMethod method) {
    return finishCreate(new LMHttpRequest(url, method), true);
}

bool LMHttpRequest::start() {
    if (loading || url.empty()) return false;
    loading = true;

    const int seconds = LMNumber(timeoutInterval).intValue();
    HttpClient::setTimeouts(seconds, seconds);
    HttpClient::send(url, method == HttpMethod::Get ? HttpClient::Method::Get : HttpClient::Method::Post,
                     [self = RefPtr(this)](const HttpResponse& response) { self->requestCompleted(response); });
    return true;
}

void LMHttpRequest::requestCompleted(const HttpResponse& response) {
    if (const auto callback = completionCallback) callback(this, response);
    loading = false;
}

}  // namespace lumaro2d
