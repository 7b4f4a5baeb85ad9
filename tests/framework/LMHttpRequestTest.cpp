#include "framework/platform/LMHttpRequest.h"

#include <gtest/gtest.h>

#include "desktop/host/HttpServer.h"
#include "engine/platform/HttpClient.h"
#include "tests/framework/Device.h"

using namespace engine;
using namespace lumaro2d;

TEST(HttpRequest, LivesUntilItsAnswerAndMayBeSentAgain) {
    HttpServer server([](const std::string& request) { return HttpServer::Reply{request}; });
    std::string answers;
    Ref data;
    auto* request = new LMHttpRequest("", LMHttpRequest::HttpMethod::Get);
    request->setUserData(&data);
    request->completionCallback = [&](LMHttpRequest* self, const HttpResponse& response) {
        answers += response.body + "\n";
        EXPECT_FALSE(self->start());                // the request isn't over yet
    };
    const auto run = [&] {
        EXPECT_TRUE(request->start());
        EXPECT_FALSE(request->start());
        runFramesUntil([&] { return !request->isLoading(); });
    };
    EXPECT_FALSE(request->start());                 // there is no address yet
    request->setUrl(server.getAddress() + "/first");
    run();
    request->setMethod(LMHttpRequest::HttpMethod::Post);
    run();
    EXPECT_EQ("GET /first\nPOST /first\n", answers);

    request->start();
    request->release();
    runFramesUntil([&] { return data.getUseCount() == 1; });
    EXPECT_EQ(1, data.getUseCount());
    EXPECT_EQ("GET /first\nPOST /first\nPOST /first\n", answers);
}
