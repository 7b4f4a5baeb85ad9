#pragma once

#include <string>

#include "engine/scene/Node.h"

namespace engine {
class ClippingNode;
class NineSliceSprite;
class Sprite;
}

// A picture that is stretched in its middle and keeps its round ends, for progress bars. If it is shorter than both
// ends together, its right end is clipped by the outline of the left one. Its left edge always stays at x = 0.
class RoundEndScale9Sprite : public engine::Node {
public:
    // `capInsets` is the middle piece in points, from the picture's top left corner.
    static RoundEndScale9Sprite* create(const std::string& frameName, const engine::Rect& capInsets);

    using engine::Node::init;
    bool init(const std::string& frameName, const engine::Rect& capInsets);

    void setContentSize(const engine::Size& size) override;

private:
    // Children; one of the first two is shown.
    engine::NineSliceSprite* stretched = nullptr;           // null when the picture is missing
    engine::ClippingNode* clipping = nullptr;
    engine::Sprite* inner = nullptr;                        // in the clipping node

    engine::Rect capInsets;
};
