#include <chrono>

#include "engine/render/TextureCache.h"
#include "framework/date/LMDateOnline.h"
#include "framework/platform/LMImageHelper.h"
#include "tests/framework/Device.h"
#include "tests/game/GameTest.h"
#include "tests/game/Player.h"

using namespace engine;
using namespace lumaro2d;

using ProcessTest = GameTest;

// Pictures are being read, and no time server answers.
TEST_F(ProcessTest, EndsAtOnceWhateverIsUnderWay) {
    const auto begin = std::chrono::steady_clock::now();
    play([&] {
        start();
        runFramesUntil(LMDateOnline::isUpdated);
        timeServer.emplace([](const std::string&) { return HttpServer::Reply{.silent = true}; });
        LMDateOnline::setServers({"http://" + timeServer->getAddress()});
        LMDateOnline::updateServerTime(20);
        for (const char* picture : {"AlertBG/BeginLevelAlertBG1.webp", "AlertBG/BeginLevelAlertBG2.webp",
                                    "AlertBG/BeginLevelAlertBG3.webp", "AlertBG/ExitAlertBG1.webp"}) {
            LMImageHelper::sharedInstance()->loadImageAsync(picture, nullptr, [](LMImageHelper::LMImage*) {});
            TextureCache::loadAsync(picture, [](Texture*) {});
        }
        Player::wait(0.1);
    });
    EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(3));
}
