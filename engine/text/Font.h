#pragma once

#include <optional>

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// The measures of a letter, in design points. The pen is the point on the baseline where the letter begins.
struct GlyphMetrics {
    float advance = 0;
    Rect box;                           // around the visible letter, relative to the pen; empty for blanks
};

// The picture of a letter: its rectangle in points, relative to the pen, and its corners in the texture.
struct GlyphPicture {
    RefPtr<Texture> texture;            // null: nothing to draw
    Rect rect;
    Vec2 texTopLeft, texBottomRight;
};

// A font in one size. Labels get the measures and the pictures of their letters from it.
class Font : public Ref {
public:
    virtual std::optional<GlyphMetrics> find(char32_t letter) = 0;      // empty when the font lacks it
    virtual float getKerning(char32_t left, char32_t right) = 0;
    virtual float getAscent() const = 0;                                // from the baseline to the top of the line
    virtual float getLineHeight() const = 0;
    virtual GlyphPicture getPicture(char32_t letter) = 0;

    // Whether letters can have any colour and an outline. Otherwise they are drawn in the colours of their pictures.
    virtual bool hasEffects() const = 0;

    // The scale at which the pictures match the device's pixels. Labels then place letters on whole pixels, which
    // keeps them sharp. 0 when letters may be anywhere.
    virtual float getPixelsPerPoint() const { return 0; }

    // A number that changes when the pictures returned so far are out of date.
    virtual int getRevision() { return 0; }
};

}  // namespace engine
