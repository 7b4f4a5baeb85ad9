#pragma once

#include <string>

#include "engine/scene/Node.h"

// A short notice that floats up over a screen and fades. There is only one at a time.
class MessageNode : public engine::Node {
public:
    static MessageNode* create(const std::string& text);

    // The position is in the parent's points. Without a parent or a text nothing happens.
    static void show(engine::Node* parent, const engine::Vec2& position, const std::string& text);

    // A text of the game, by its key, over the middle of the running scene.
    static void show(const std::string& key);

    using engine::Node::init;
    bool init(const std::string& text);
};
