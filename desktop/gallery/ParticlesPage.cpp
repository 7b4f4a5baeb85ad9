#include <algorithm>
#include <vector>

#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/actions/Actions.h"
#include "engine/platform/Files.h"
#include "engine/platform/Image.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/MotionStreak.h"
#include "engine/sprites/ParticleSystem.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {
// A soft white dot, painted here since the game has no picture for it. Gives its file.
std::string paintDot() {
    constexpr int kSize = 32;
    std::vector<uint8_t> pixels;
    for (int i = 0; i < kSize * kSize; ++i) {
        const Vec2 fromMiddle(i % kSize + 0.5f - kSize / 2, i / kSize + 0.5f - kSize / 2);
        const float light = std::max(0.0f, 1 - glm::length(fromMiddle) / (kSize / 2));
        pixels.insert(pixels.end(), {255, 255, 255, static_cast<uint8_t>(255 * light)});
    }
    const std::string file = Files::getWritableFolder() + "gallery-dot.png";
    const RefPtr<Image> image = Image::create(kSize, kSize, pixels);
    image->save(file);
    return file;
}

class Streak : public MotionStreak {
public:
    static Streak* create(Texture* texture) {
        auto* streak = new Streak;
        return finishCreate(streak, streak->initWithRate(0.6f, -1, 24, {255, 220, 120}, texture, 60));
    }
};

void addFountain(Node* page, const std::string& picture) {
    ParticleSystem* fountain = ParticleSystem::create({
        {"maxParticles", 300}, {"duration", -1.0f}, {"particleLifespan", 2.0f}, {"particleLifespanVariance", 0.5f},
        {"speed", 220.0f}, {"speedVariance", 40.0f}, {"angle", 90.0f}, {"angleVariance", 18.0f}, {"gravityy", -180.0f},
        {"startParticleSize", 16.0f}, {"startParticleSizeVariance", 6.0f}, {"finishParticleSize", 4.0f},
        {"startColorRed", 1.0f}, {"startColorGreen", 0.7f}, {"startColorBlue", 0.2f}, {"startColorAlpha", 1.0f},
        {"finishColorRed", 1.0f}, {"finishColorGreen", 0.1f}, {"finishColorBlue", 0.4f}, {"finishColorAlpha", 0.0f},
        {"blendFuncDestination", 1}, {"textureFileName", picture},
    });
    if (!fountain) return;
    fountain->setPosition({200, 90});
    page->addChild(fountain);
}
}  // namespace

void showParticles(Node* page) {
    const std::string dot = paintDot();
    addFountain(page, dot);

    Streak* streak = Streak::create(TextureCache::load(dot));
    Sprite* coin = createPicture("TopInfoNode/coin.png");
    for (Node* node : {static_cast<Node*>(streak), static_cast<Node*>(coin)}) {
        node->setPosition({420, 150});
        node->run(Forever::create(Sequence::create(
            {JumpTo::create(1, {700, 150}, 200, 1), JumpTo::create(1, {420, 150}, 120, 2)})));
        page->addChild(node);
    }
}
