#include "services/promotion/PromoteManager.h"

#include <gtest/gtest.h>

#include "engine/base/AutoreleasePool.h"
#include "engine/platform/Files.h"
#include "framework/BuildSettings.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {
class Promotion : public testing::Test {
protected:
    Promotion() { Files::setAssetRoot(assets.getPath()); }
    ~Promotion() override {
        Files::setAssetRoot(ASSETS_FOLDER);
        AutoreleasePool::drain();
    }

    std::string list(const std::string& json) {
        assets.write("Promotion-GooglePlay.json", json);
        std::string apps;
        const auto manager = RefPtr<PromoteManager>::adopt(new PromoteManager);
        for (const PromoteItem* item : manager->getItems()) {
            apps += item->getAppID() + "|" + item->getUrlScheme() + "|" + item->getMarketID() + "|" + item->getImage()
                  + "\n";
        }
        return apps;
    }

    TestFolder assets;
};
}  // namespace

TEST_F(Promotion, ListsTheOtherApps) {
    EXPECT_EQ("b|b://|1|b.png\na||2|\n",
              list(R"([{"AppID": "b", "UrlScheme": "b://", "MarketID": "1", "image": "b.png"}, 5, {"AppID": ")"
                   + std::string(kAppID) + R"("}, {"AppID": "a", "MarketID": "2"}])"));
}

TEST_F(Promotion, ABrokenListIsEmpty) {
    for (const char* json : {"", "[{", R"({"AppID": "a"})"}) EXPECT_EQ("", list(json));
}
