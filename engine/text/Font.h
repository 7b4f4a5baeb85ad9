#pragma once

#include <optional>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// What the layout of a text needs to know of a letter, in design points.
struct GlyphMetrics {
    float advance = 0;
    Rect box;                           // round its ink, from the pen on the baseline; empty for blanks
};

// A letter's picture: where it stands, from the pen on the baseline, and its corners in the texture.
struct GlyphPicture {
    RefPtr<Texture> texture;            // null: nothing to draw
    Rect place;
    Vec2 texTopLeft, texBottomRight;
};

// What a label draws its letters with, in one size.
class Font : public Ref {
public:
    virtual std::optional<GlyphMetrics> find(char32_t letter) = 0;      // empty when the font lacks it
    virtual float getKerning(char32_t left, char32_t right) = 0;
    virtual float getAscent() const = 0;                                // from the baseline to the top of the line
    virtual float getLineHeight() const = 0;
    virtual GlyphPicture getPicture(char32_t letter) = 0;

    // Whether its pictures hold an outline and take any colour, or are drawn as they are.
    virtual bool hasEffects() const = 0;

    // At this scale the pictures match the device's pixels, so letters are placed on whole ones. 0 when they may stand
    // anywhere.
    virtual float getPixelsPerPoint() const { return 0; }

    // Changes when the pictures given so far are out of date.
    virtual int getRevision() { return 0; }
};

}  // namespace engine
