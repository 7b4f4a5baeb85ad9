#include "engine/scene/FadeTransition.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ColorLayer.h"

namespace engine {

FadeTransition* FadeTransition::create(float seconds, Scene* incoming) {
    auto* transition = new FadeTransition;
    return finishCreate(transition, transition->initWithDuration(seconds, incoming));
}

void FadeTransition::onEnter() {
    Transition::onEnter();
    getIncoming()->setVisible(false);
    blackLayer = ColorLayer::create({0, 0, 0, 0});
    addChild(blackLayer);
    setUpdateEnabled(true);
}

void FadeTransition::update(float dt) {
    elapsed += dt;
    const float progress = getDuration() > 0 ? std::min(elapsed / getDuration(), 1.0f) : 1;
    if (progress >= 0.5f) showIncoming();
    blackLayer->setOpacity(static_cast<uint8_t>(std::lround(255 * (1 - std::abs(1 - 2 * progress)))));
    if (progress >= 1) finish();
}

}  // namespace engine
