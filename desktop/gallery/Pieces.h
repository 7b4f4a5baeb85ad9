#pragma once

#include <functional>
#include <string>

#include "engine/base/Geometry.h"

namespace engine {
class Label;
class MenuItem;
class Node;
class Sprite;
}

// What several pages of the gallery are put together from.

// Null without the game's fonts.
engine::Label* createText(const std::string& text, float size);

// Adds a node to the page, with a line below that names it.
void addNamed(engine::Node* page, engine::Node* node, const engine::Vec2& position, const std::string& name);

// A button to be put into a menu.
engine::MenuItem* createButton(const std::string& text, const engine::Vec2& position, std::function<void()> onTap);

// An empty sprite when the game's pictures are missing.
engine::Sprite* createPicture(const std::string& frame);
