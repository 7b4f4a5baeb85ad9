#include "engine/base/Log.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/ParticleSystem.h"
#include "tests/engine/SmallScreen.h"
#include "tests/support/TestFolder.h"

using namespace engine;

namespace {

class Particles : public SmallScreen {
protected:
    Particles() { paint(1, 1, [](int, int) { return Color4{}; })->save(folder.getPath() + "dot.png"); }
    ~Particles() override { TextureCache::remove(folder.getPath() + "dot.png"); }

    // Ten particles a second, each for one second, straight up from the window's middle, from red to green.
    Value::Map describe(float duration) const {
        return {{"maxParticles", 10}, {"duration", duration}, {"particleLifespan", 1.0f},
                {"speed", 30.0f}, {"angle", 90.0f},
                {"startParticleSize", 8.0f}, {"finishParticleSize", 8.0f},
                {"startColorRed", 1.0f}, {"startColorAlpha", 1.0f},
                {"finishColorGreen", 1.0f}, {"finishColorAlpha", 1.0f},
                {"textureFileName", folder.getPath() + "dot.png"}};
    }

    ParticleSystem* start(const Value::Map& definition) {
        ParticleSystem* system = ParticleSystem::create(definition);
        system->setPosition({60, 40});
        scene->addChild(system);
        return system;
    }

    TestFolder folder;
};

TEST_F(Particles, FlyGrowOldAndRemoveTheSystemWithTheLast) {
    const RefPtr<ParticleSystem> system = start(describe(0.3f));
    for (int i = 0; i < 10; ++i) step(0.1f);
    EXPECT_EQ(at(60, 42), kBlack);                          // no new particles since 0.3 s
    const Color3 old = at(60, 66);
    EXPECT_GT(old.g, old.r);
    EXPECT_EQ(at(50, 66), kBlack);
    EXPECT_EQ(system->getParent(), scene);

    for (int i = 0; i < 5; ++i) step(0.1f);
    EXPECT_EQ(system->getParent(), nullptr);
}

TEST_F(Particles, FlyOnInADialogThatIsShownAgain) {
    const RefPtr<ParticleSystem> system = start(describe(0.3f));
    step(0.1f);
    system->removeFromParent();
    scene->addChild(system);
    for (int i = 0; i < 15; ++i) step(0.1f);
    EXPECT_EQ(system->getParent(), nullptr);
}

TEST_F(Particles, AnEndlessSystemStays) {
    const ParticleSystem* system = start(describe(-1));
    for (int i = 0; i < 100; ++i) step(0.1f);
    EXPECT_EQ(system->getParent(), scene);
    EXPECT_NE(at(60, 42), kBlack);
}

TEST_F(Particles, ABrokenDefinitionShowsNothingAndHarmsNothing) {
    EXPECT_EQ(ParticleSystem::create({}), nullptr);
    Log::setSink([](const std::string&) {});
    const Value broken[] = {Value("text"), Value(-1e30), Value(1e30), Value(0), Value(Value::List{Value(1)})};
    for (const auto& [key, value] : describe(0.1f)) {
        for (const Value& wrong : broken) {
            Value::Map definition = describe(0.1f);
            definition[key] = wrong;
            start(definition);
        }
    }
    for (int i = 0; i < 5; ++i) step(0.1f);
    Log::setSink(nullptr);
}

}  // namespace
