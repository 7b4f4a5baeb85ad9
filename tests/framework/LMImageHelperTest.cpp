#include "framework/platform/LMImageHelper.h"

#include <gtest/gtest.h>

#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/scene/Scheduler.h"
#include "framework/platform/LMTextureHelper.h"
#include "tests/framework/Device.h"
#include "tests/support/TestFolder.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// The helpers for images and for textures share their tests. Here their functions get the same names.
struct Images {
    using Result = LMImageHelper::LMImage;
    static void load(const std::string& file, Ref* target, std::function<void(Result*)> callback) {
        LMImageHelper::sharedInstance()->loadImageAsync(file, target, std::move(callback));
    }
    static void unbind(const std::string& file, Ref* target) {
        LMImageHelper::sharedInstance()->unbindLoadImageAsync(file, target);
    }
    static float widthOf(Result* image) { return image->getWidth(); }
};
struct Textures {
    using Result = Texture;
    static void load(const std::string& file, Ref* target, std::function<void(Result*)> callback) {
        LMTextureHelper::sharedInstance()->loadTextureAsync(file, target, std::move(callback));
    }
    static void unbind(const std::string& file, Ref* target) {
        LMTextureHelper::sharedInstance()->unbindLoadTextureAsync(file, target);
    }
    static float widthOf(Result* texture) { return texture->getSize().width; }
};

template <class Helper>
class BackgroundLoading : public testing::Test {
protected:
    BackgroundLoading() {
        useScreen({1280, 720});
        Image::create(3, 2, std::vector<uint8_t>(3 * 2 * 4, 255))->save(good);
    }

    // Asks for a picture. The callback adds the letter and the picture's width to `called`, or "-" without a picture.
    void request(const std::string& file, Ref* target, const std::string& letter) {
        Helper::load(file, target, [this, letter](typename Helper::Result* result) {
            called += letter + (result ? std::to_string(static_cast<int>(Helper::widthOf(result))) : "-");
        });
    }

    // Waits until `called` is this long.
    void waitFor(size_t length) {
        runFramesUntil([&] { return called.size() >= length; });
    }

    TestFolder folder;
    std::string good = folder.getPath() + "good.png", broken = folder.write("broken.png", "no picture");
    std::string called;
    Ref a, b;
};

using Helpers = testing::Types<Images, Textures>;
TYPED_TEST_SUITE(BackgroundLoading, Helpers);
}  // namespace

TYPED_TEST(BackgroundLoading, TellsAtOnceOfAMissingFile) {
    this->request("", &this->a, "a");
    this->request(this->folder.getPath() + "none.png", &this->a, "b");
    TypeParam::load("", nullptr, nullptr);
    EXPECT_EQ("a-b-", this->called);
}

TYPED_TEST(BackgroundLoading, CallsEveryoneWhoWaitsForAFile) {
    this->request(this->good, &this->a, "a");
    this->request(this->good, &this->b, "b");
    this->request(this->good, &this->a, "again");           // ignored: the target already waits for this file
    this->request(this->good, nullptr, "c");
    this->request(this->good, nullptr, "d");
    TypeParam::unbind(this->good, &this->b);
    TypeParam::unbind(this->good, nullptr);
    EXPECT_EQ("", this->called);
    this->waitFor(6);
    EXPECT_EQ("a3c3d3", this->called);

    this->request(this->broken, &this->a, "x");
    this->waitFor(8);
    EXPECT_EQ("a3c3d3x-", this->called);
}

TYPED_TEST(BackgroundLoading, ACallbackMayAskAgainAndKeepsItsTarget) {
    Ref* target = new Ref;
    TypeParam::load(this->good, target, [&](auto*) {
        this->called += std::to_string(target->getUseCount());
        this->request(this->good, &this->b, "b");
    });
    target->release();
    this->waitFor(3);
    EXPECT_EQ("1b3", this->called);
}

TEST(ImageHelper, LooksForPicturesOnlyWhileSomeAreOnTheirWay) {
    const TestFolder folder;
    auto* helper = LMImageHelper::sharedInstance();
    const auto isPolling = [&] { return Scheduler::isScheduled(helper, "loadImageResponse"); };
    helper->loadImageAsync(folder.getPath() + "none.png", nullptr, [](Image*) {});
    EXPECT_FALSE(isPolling());
    bool called = false;
    helper->loadImageAsync(folder.write("broken.png", "no picture"), nullptr, [&](Image*) { called = true; });
    EXPECT_TRUE(isPolling());
    runFramesUntil([&] { return called; });
    EXPECT_FALSE(isPolling());
}

TEST(TextureHelper, GivesATextureThatStaysOutOfTheCache) {
    useScreen({1280, 720});
    const TestFolder folder;
    const std::string file = folder.getPath() + "good.png";
    Image::create(3, 2, std::vector<uint8_t>(3 * 2 * 4, 255))->save(file);
    const Texture* texture = LMTextureHelper::sharedInstance()->loadTexture(file);
    ASSERT_NE(nullptr, texture);
    EXPECT_EQ(3, texture->getSize().width);
    EXPECT_NE(texture, TextureCache::load(file));
    TextureCache::remove(file);
    EXPECT_EQ(nullptr, LMTextureHelper::sharedInstance()->loadTexture(folder.getPath() + "none.png"));
}
