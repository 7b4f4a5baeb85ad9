#include "engine/platform/HttpClient.h"

#include <algorithm>
#include <atomic>
#include <filesystem>
#include <memory>
#include <utility>

#include <curl/curl.h>

#include "engine/base/Clock.h"
#include "engine/platform/Files.h"
#include "engine/platform/InputQueue.h"
#include "engine/platform/Worker.h"

namespace engine {

namespace {
constexpr size_t kMaxBody = 16 << 20;       // a hostile server must not fill the memory
constexpr size_t kMaxHeaders = 1 << 20;     // bytes; also limits the trailers after a body, which curl doesn't
constexpr long kMaxRedirects = 5;
constexpr const char* kProtocols = "http,https";

struct Client {
    // Starts curl here and not with the first request. So at exit its libraries are cleaned up only after the worker
    // has ended.
    Client() { curl_global_init(CURL_GLOBAL_DEFAULT); }
    ~Client() { ending = true; }            // breaks off the running request, which the worker's destructor waits for

    std::atomic<bool> ending = false;
    std::atomic<int> requests = 0;          // sent, but not answered yet
    int connectSeconds = 30;
    int totalSeconds = 60;
    Worker worker;
};

Client& client() {
    static Client shared;
    return shared;
}

size_t keepBody(const char* bytes, size_t size, size_t count, void* body) {
    auto& text = *static_cast<std::string*>(body);
    if (text.size() + size * count > kMaxBody) return 0;
    text.append(bytes, size * count);
    return size * count;
}

size_t countHeaders(const char*, size_t size, size_t count, void* total) {
    size_t& bytes = *static_cast<size_t*>(total);
    bytes += size * count;
    return bytes > kMaxHeaders ? 0 : size * count;
}

int checkEnding(void*, curl_off_t, curl_off_t, curl_off_t, curl_off_t) { return client().ending; }

// The text of all root certificates of a phone, which curl needs for https and can't find there by itself. Newer phones
// have them in the first folder, which is updated without a new system; older ones only in the second. Other systems
// have neither folder; there curl finds the certificates itself.
std::string readPhoneCertificates() {
    std::string certificates;
    for (const char* folder : {"/apex/com.android.conscrypt/cacerts", "/system/etc/security/cacerts"}) {
        std::error_code failed;
        std::filesystem::directory_iterator file(folder, failed);
        for (; !failed && file != end(file); file.increment(failed)) {
            const std::string text = Files::readText(file->path().string());
            // A certificate that is cut off would spoil them all.
            if (text.find("-----END CERTIFICATE-----") != std::string::npos) certificates += text + "\n";
        }
        if (!certificates.empty()) break;
    }
    return certificates;
}

HttpResponse request(const std::string& url, HttpClient::Method method, long connectSeconds, long totalSeconds) {
    HttpResponse response;
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle(curl_easy_init(), curl_easy_cleanup);
    CURL* curl = handle.get();
    if (!curl) return response;

    curl_easy_setopt(curl, CURLOPT_URL, url.c_str());
    curl_easy_setopt(curl, CURLOPT_DEFAULT_PROTOCOL, "http");
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, kProtocols);
    curl_easy_setopt(curl, CURLOPT_REDIR_PROTOCOLS_STR, kProtocols);
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_MAXREDIRS, kMaxRedirects);
    std::string certificates = readPhoneCertificates();
    curl_blob blob{certificates.data(), certificates.size(), CURL_BLOB_NOCOPY};
    if (!certificates.empty()) curl_easy_setopt(curl, CURLOPT_CAINFO_BLOB, &blob);
    curl_easy_setopt(curl, CURLOPT_CONNECTTIMEOUT, connectSeconds);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, totalSeconds);
    if (method == HttpClient::Method::Post) curl_easy_setopt(curl, CURLOPT_COPYPOSTFIELDS, "");
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, keepBody);
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &response.body);
    size_t headers = 0;
    curl_easy_setopt(curl, CURLOPT_HEADERFUNCTION, countHeaders);
    curl_easy_setopt(curl, CURLOPT_HEADERDATA, &headers);

    // Curl must not use signals, since the program has several threads. `checkEnding` stops a request when the process
    // ends.
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
    curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, checkEnding);
    curl_easy_setopt(curl, CURLOPT_QUICK_EXIT, 1L);

    const CURLcode result = curl_easy_perform(curl);
    long status = 0;
    curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    response.arrived = Clock::sinceBoot();
    response.succeeded = result == CURLE_OK && status >= 200 && status < 300;
    return response;
}
}  // namespace

void HttpClient::setTimeouts(int connectSeconds, int totalSeconds) {
    client().connectSeconds = std::max(connectSeconds, 1);
    client().totalSeconds = std::max(totalSeconds, 1);
}

void HttpClient::send(const std::string& url, Method method, std::function<void(const HttpResponse&)> done) {
    ++client().requests;
    client().worker.run([url, method, done = std::move(done), connectSeconds = client().connectSeconds,
                         totalSeconds = client().totalSeconds]() mutable {
        HttpResponse response = request(url, method, connectSeconds, totalSeconds);
        if (client().ending) return;
        InputQueue::call([done = std::move(done), response = std::move(response)] { if (done) done(response); });
        --client().requests;
    });
}

bool HttpClient::isBusy() { return client().requests > 0; }

}  // namespace engine
