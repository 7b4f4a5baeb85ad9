#include "ui/toolkit/LMSpriteFrameLoader.h"

#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/SpriteFrameCache.h"
#include "tests/ui/PlayerStage.h"
#include "ui/toolkit/LMSpriteFrameManager.h"

using namespace engine;
using namespace lumaro2d;

namespace {

constexpr const char* kSheet = "MainMenuLayer/TopInfoNode";

using SpriteFrameLoader = PlayerStage;

bool isLoaded() { return SpriteFrameCache::getFrame("TopInfoNode/bg.png") != nullptr; }

TEST_F(SpriteFrameLoader, KeepsASheetForAllItsOwners) {
    {
        LMSpriteFrameLoader dialog;
        {
            LMSpriteFrameLoader screen;
            screen.load(kSheet, LMTextureFormat::PvrCcz);
            dialog.load(kSheet, LMTextureFormat::PvrCcz);
            dialog.load(kSheet, LMTextureFormat::PvrCcz);
        }
        EXPECT_TRUE(isLoaded());
        EXPECT_TRUE(dialog.isLoaded(kSheet));
        dialog.unload(kSheet);
        EXPECT_FALSE(isLoaded());
        dialog.unload(kSheet);
        dialog.load("", LMTextureFormat::Png);
        dialog.load(kSheet, LMTextureFormat::PvrCcz);
        EXPECT_TRUE(isLoaded());
    }
    EXPECT_FALSE(isLoaded());
    LMSpriteFrameManager::unload(kSheet);
}

TEST_F(SpriteFrameLoader, LetsThePictureGoWithTheSheet) {
    const std::string picture = std::string(kSheet) + ".pvr.ccz";
    LMSpriteFrameLoader loader;
    loader.load(kSheet, LMTextureFormat::PvrCcz);
    const RefPtr<Texture> texture(TextureCache::load(picture));
    loader.unload(kSheet);
    AutoreleasePool::drain();
    EXPECT_EQ(texture->getUseCount(), 1);
}

}  // namespace
