#include "desktop/gallery/Pages.h"
#include "desktop/gallery/Pieces.h"
#include "engine/actions/Actions.h"
#include "engine/render/Texture.h"
#include "engine/sprites/MotionStreak.h"
#include "engine/sprites/ParticleSystem.h"
#include "engine/sprites/Sprite.h"

using namespace engine;

namespace {
class Streak : public MotionStreak {
public:
    static Streak* create() {
        auto* streak = new Streak;
        return finishCreate(streak, streak->initWithRate(0.6f, -1, 24, {255, 220, 120}, nullptr, 60));
    }
};

void addFountain(Node* page) {
    ParticleSystem* fountain = ParticleSystem::create({
        {"maxParticles", 300}, {"duration", -1.0f}, {"particleLifespan", 2.0f}, {"particleLifespanVariance", 0.5f},
        {"speed", 220.0f}, {"speedVariance", 40.0f}, {"angle", 90.0f}, {"angleVariance", 18.0f}, {"gravityy", -180.0f},
        {"startParticleSize", 16.0f}, {"startParticleSizeVariance", 6.0f}, {"finishParticleSize", 4.0f},
        {"startColorRed", 1.0f}, {"startColorGreen", 0.7f}, {"startColorBlue", 0.2f}, {"startColorAlpha", 1.0f},
        {"finishColorRed", 1.0f}, {"finishColorGreen", 0.1f}, {"finishColorBlue", 0.4f}, {"finishColorAlpha", 0.0f},
        {"blendFuncDestination", 1},
    });
    if (!fountain) return;
    fountain->setPosition({200, 90});
    page->addChild(fountain);
}
}  // namespace

void showParticles(Node* page) {
    addFountain(page);

    Streak* streak = Streak::create();
    Sprite* coin = createPicture("TopInfoNode/coin.png");
    for (Node* node : {static_cast<Node*>(streak), static_cast<Node*>(coin)}) {
        node->setPosition({420, 150});
        node->run(Forever::create(Sequence::create(
            {JumpTo::create(1, {700, 150}, 200, 1), JumpTo::create(1, {420, 150}, 120, 2)})));
        page->addChild(node);
    }
}
