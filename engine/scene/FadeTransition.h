#pragma once

#include "engine/scene/Transition.h"

namespace engine {

class ColorLayer;

// Through black: the old scene fades out in the first half, the new one in in the second.
class FadeTransition : public Transition {
public:
    static FadeTransition* create(float seconds, Scene* incoming);

    void onEnter() override;
    void update(float dt) override;

private:
    ColorLayer* curtain = nullptr;                  // a child
    float elapsed = 0;
};

}  // namespace engine
