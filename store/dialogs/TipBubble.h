#pragma once

#include <string>

#include "engine/scene/Node.h"

// A speech bubble that explains a button. The first press of the button shows it; the next press, or a touch
// elsewhere, hides it. It starts hidden.
class TipBubble : public engine::Node {
public:
    // `anchor` is the tip of the bubble in its picture, so that the node's position is the point that the tip touches.
    static TipBubble* create(const std::string& frame, const engine::Vec2& anchor, engine::Node* words);

    using engine::Node::init;
    bool init(const std::string& frame, const engine::Vec2& anchor, engine::Node* words);

    void show();
    void hide();
    void toggle();
    bool isShown() const { return shown; }

private:
    bool shown = false;
};
