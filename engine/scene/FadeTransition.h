#pragma once

#include "engine/scene/Transition.h"

namespace engine {

class ColorLayer;

// A transition through black: the old scene fades out in the first half, the new one fades in in the second.
class FadeTransition : public Transition {
public:
    static FadeTransition* create(float seconds, Scene* incoming);

    void onEnter() override;
    void update(float dt) override;

private:
    ColorLayer* blackLayer = nullptr;               // a child, drawn over both scenes
    float elapsed = 0;
};

}  // namespace engine
