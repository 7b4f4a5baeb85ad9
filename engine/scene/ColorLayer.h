#pragma once

#include "engine/scene/Layer.h"

namespace engine {

// A layer filled with one colour.
class ColorLayer : public Layer {
public:
    static ColorLayer* create(const Color4& color);         // as large as the window
    static ColorLayer* create(const Color4& color, const Size& size);
    bool initWithColor(const Color4& color, const Size& size);     // the colour's alpha becomes the opacity

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;
};

}  // namespace engine
