#pragma once

#include <string>

namespace engine {
class Sprite;
}

// Pictures that pass their opacity on to their children. A missing one gives an empty sprite, never null.
class SpriteUtil {
public:
    static engine::Sprite* create(const std::string& file);
    static engine::Sprite* createWithSpriteFrameName(const std::string& name);
};
