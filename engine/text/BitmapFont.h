#pragma once

#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/text/Font.h"

namespace engine {

// A font of drawn letters: a text file (".fnt") that tells where each stands in its pictures.
class BitmapFont : public Font {
public:
    static BitmapFont* create(const std::string& fntFile);      // null: missing or broken, or without its pictures

    void setSize(float points);                                 // at first the size that it was drawn in

    std::optional<GlyphMetrics> find(char32_t letter) override;
    float getKerning(char32_t left, char32_t right) override;
    float getAscent() const override { return base * scale; }
    float getLineHeight() const override { return lineHeight * scale; }
    GlyphPicture getPicture(char32_t letter) override;
    bool hasEffects() const override { return false; }

private:
    // Pixels; y from the top, of the picture or of the line.
    struct Glyph {
        Rect source;
        Vec2 offset;
        float advance = 0;
        int page = 0;
    };

    BitmapFont() = default;
    bool read(const std::string& text, const std::string& folder);
    Rect getBox(const Glyph& glyph) const;

    std::unordered_map<char32_t, Glyph> glyphs;
    std::unordered_map<uint64_t, float> kernings;               // by both letters
    std::vector<RefPtr<Texture>> pages;
    float size = 0, base = 0, lineHeight = 0;                   // pixels
    float scale = 1;                                            // points for a pixel
};

}  // namespace engine
