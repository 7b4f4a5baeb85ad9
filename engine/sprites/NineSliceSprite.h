#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "engine/scene/Node.h"
#include "engine/sprites/Mesh.h"
#include "engine/sprites/SpriteFrame.h"

namespace engine {

class Sprite;

// A picture that grows without distorting its corners: `setContentSize` stretches its middle. Where it is smaller than
// two corners together, these shrink in proportion.
class NineSliceSprite : public Node {
public:
    // `insets` is the rectangle of the middle piece, in points from the picture's top left corner. All 0 means thirds;
    // otherwise the middle piece may have a height or width of 0. Null when the picture is missing.
    static NineSliceSprite* create(const std::string& file, const Rect& insets = {});
    static NineSliceSprite* createWithSpriteFrameName(const std::string& name, const Rect& insets = {});

    void setFlippedY(bool on);

    void draw(Renderer* renderer, const Mat4& transform, uint32_t flags) override;

private:
    static NineSliceSprite* createLike(const Sprite* picture, const Rect& insets);
    bool initWithFrame(SpriteFrame* frame, const Rect& insets);

    RefPtr<SpriteFrame> frame;
    Rect insets;
    bool flippedY = false;
    Mesh mesh;
};

}  // namespace engine
