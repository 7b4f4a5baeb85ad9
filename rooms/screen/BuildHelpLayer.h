#pragma once

#include "ui/labels/TextSizes.h"
#include "ui/toolkit/LMLayerBase.h"

namespace engine {
class ColorLayer;
}
class TextStyle;

// Explains over the build screen where coins come from. A tap closes it.
class BuildHelpLayer : public lumaro2d::LMLayerBase {
public:
    static BuildHelpLayer* create();
    ~BuildHelpLayer() override;
    bool init() override;

    void dismiss();                                 // does nothing while it is on its way in or out
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    bool onKeyBackAction() override;

private:
    engine::Node* addText(const char* key, const TextSizes& sizes, const TextStyle& style, const engine::Vec2& place,
                          const TextBounds& bounds = {});
    void addFigure();
    void addTitle();
    void addGoText();
    void addCaption(const char* key, const engine::Vec2& place, float delay);
    void addTapHint();

    bool busy = true;
    // Children.
    engine::ColorLayer* maskLayer = nullptr;
    engine::Node* content = nullptr;
};
