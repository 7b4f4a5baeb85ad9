#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class Sprite;
}
namespace lumaro2d {
class LMEvent;
}

// A picture with words in it, in the current language. It changes with the language, at once or when it enters the
// scene again, and keeps the old picture where the new language has none.
class AutoLocalizeSprite : public engine::Node {
public:
    static AutoLocalizeSprite* create(const std::string& fileName);
    static AutoLocalizeSprite* createWithSpriteFrameName(const std::string& frameName);

    using engine::Node::init;
    bool init(const std::string& fileName);
    bool initWithSpriteFrameName(const std::string& frameName);

    void refreshUIWhenLanguageChanged(lumaro2d::LMEvent* event);

    void onEnter() override;
    void onExit() override;

private:
    void show(engine::Sprite* picture);
    void fitToPicture();

    std::string fileName, frameName;                        // one is empty; without the suffix of the language
    engine::Sprite* sprite = nullptr;                       // a child
};
