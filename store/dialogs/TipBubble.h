#pragma once

#include <string>

#include "engine/scene/Node.h"

// A speech bubble that explains a button: it pops up at the first press and goes at the next, or at a touch elsewhere.
// Hidden at first.
class TipBubble : public engine::Node {
public:
    // The anchor is the tip that points at the button.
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
