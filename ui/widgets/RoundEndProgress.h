#pragma once

#include <string>

#include "engine/scene/Node.h"
#include "ui/widgets/RoundEndScale9Sprite.h"

// A progress bar with round ends. Its progress is the width of `getContentProgress()`, set directly or by `ResizeTo`.
class RoundEndProgress : public engine::Node {
public:
    static RoundEndProgress* create(const std::string& frameName, const engine::Rect& capInsets);

    using engine::Node::init;
    bool init(const std::string& frameName, const engine::Rect& capInsets);

    RoundEndScale9Sprite* getContentProgress() const { return content; }

private:
    RoundEndScale9Sprite* content = nullptr;                // a child
};
