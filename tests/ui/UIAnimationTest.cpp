#include "ui/animation/UISpineLoader.h"

#include "engine/render/Texture.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/ParticleSystem.h"
#include "tests/ui/OwnAssets.h"
#include "tests/ui/ToolkitStage.h"
#include "ui/animation/UIAnimationLoader.h"

using namespace engine;
using namespace lumaro2d;

namespace {
constexpr UISpineFileID kBadge = UISpineFileID::ReddotAni;

class Figures : public ToolkitStage {
protected:
    Figures() { loader->unload(kBadge); }                       // other tests may have loaded it from their assets
    ~Figures() override { loader->unload(kBadge); }

    OwnAssets assets;
    UISpineLoader* loader = UISpineLoader::sharedInstance();
};
}  // namespace

TEST_F(Figures, NodesOfAFigureShareItsFilesWhichGoWithTheLast) {
    UISpineAnimation* first = loader->getAnimation(kBadge);
    ASSERT_TRUE(first);
    EXPECT_GT(first->play("Num", true), 0);
    EXPECT_EQ(first->getSpineData(), loader->getAnimation(kBadge)->getSpineData());
    scene->addChild(first);
    loader->unload(kBadge);
    EXPECT_FALSE(loader->isLoaded(kBadge));
    Director::step(0.1f);

    const char* page = "Build/ReddotAni/ReddotAni.webp";
    const RefPtr<Texture> shown = TextureCache::load(page);     // still in the cache while the node shows it
    const int users = shown->getUseCount();
    scene->removeAllChildren();
    Director::step(0);
    EXPECT_LT(shown->getUseCount(), users);
    EXPECT_NE(TextureCache::load(page), shown);
    TextureCache::remove(page);
}

TEST_F(Figures, FiveNodesAreKeptForReuse) {
    std::vector<RefPtr<UISpineAnimation>> used;
    for (int i = 0; i < 6; ++i) {
        used.push_back(loader->getAnimation(kBadge));
        scene->addChild(used.back());
    }
    for (UISpineAnimation* animation : used) loader->removeAndCacheAnimation(animation);
    EXPECT_EQ(scene->getChildrenCount(), 0);
    for (int i = 0; i < 5; ++i) EXPECT_EQ(loader->getAnimation(kBadge), used[i]);
    EXPECT_NE(loader->getAnimation(kBadge), used[5]);
}

TEST_F(Figures, OneFigureDiffersByLanguage) {
    useLanguage(LMLanguageType::French);
    EXPECT_EQ(UISpineRes::getFilePrefix(UISpineFileID::RoomCompleteAni),
              "Build/RoomCompleteAni-Fr/RoomCompleteAni/RoomCompleteAni");
}

TEST_F(Figures, UnknownMissingAndBrokenFilesGiveNone) {
    Files::setSearchFolders({"own"});
    for (const int id : {0, 53, 1003}) EXPECT_FALSE(loader->getAnimation(UISpineFileID(id)));
    EXPECT_FALSE(loader->getAnimation(UISpineFileID::WinPigAni));
    EXPECT_FALSE(loader->isLoaded(UISpineFileID::WinPigAni));
    assets.write("Pig/WinPigAni/WinPigAni.atlas", "no atlas");
    EXPECT_FALSE(loader->getAnimation(UISpineFileID::WinPigAni));
    loader->unload(UISpineFileID::WinPigAni);
}

TEST_F(Figures, ParticlesAreReadOnceAndForgottenWhenUnloaded) {
    Files::setSearchFolders({"own"});
    UIAnimationLoader* particles = UIAnimationLoader::sharedInstance();
    const auto id = UIAnimationParticle::FlyProgressLight;
    const std::string file = UIAnimationLoader::getParticleFile(id);
    EXPECT_FALSE(particles->getPartcile(id));
    assets.write(file, "<plist><dict><key>maxParticles</key><integer>3</integer></dict></plist>");
    const RefPtr<ParticleSystem> first = particles->getPartcile(id);
    ASSERT_TRUE(first);
    assets.write(file, "");
    EXPECT_TRUE(particles->getPartcile(id));
    EXPECT_NE(particles->getPartcile(id), first.get());
    particles->unloadPartcile(id);
    EXPECT_FALSE(particles->getPartcile(id));
    EXPECT_FALSE(particles->getPartcile(UIAnimationParticle(7)));
}
