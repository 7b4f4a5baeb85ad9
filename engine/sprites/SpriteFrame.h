#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// A part of a texture that holds one picture. A sheet may store the picture trimmed, that is without its transparent
// border, and rotated by 90 degrees. Nodes that show the frame still show the whole picture, upright.
class SpriteFrame : public Ref {
public:
    // The rectangle is in pixels, from the texture's top left corner. Null without a texture.
    static SpriteFrame* create(Texture* texture, const Rect& pixels);

    // The whole picture's size in design points, with the border that was cut away.
    Size getOriginalSize() const;

    // From here on for the engine's own use. A layout is what a sheet tells about a frame, in pixels.
    struct Layout {
        Rect rect;                  // from the texture's top left corner, with the sizes of the upright picture
        Vec2 offset;                // from the whole picture's middle to that of the trimmed one, y up
        Size originalSize;
        bool rotated = false;       // a quarter turn clockwise in the sheet
    };
    static SpriteFrame* create(Texture* texture, const Layout& layout);

    Texture* getTexture() const { return texture; }

    // What is left of the picture after trimming: design points from the whole picture's bottom left corner.
    Rect getTrimmedRect() const;

    // The texture coordinate at a point of the whole picture, which is in design points from its bottom left corner.
    Vec2 getTexCoord(const Vec2& point) const;

private:
    Vec2 getTrimmedCorner() const;

    RefPtr<Texture> texture;
    Layout layout;
};

}  // namespace engine
