#pragma once

#include <unordered_map>

#include "engine/text/FontConfig.h"
#include "engine/text/FontFile.h"
#include "engine/text/GlyphAtlas.h"

namespace engine {

// A font file in one size, with the pictures of its letters in device pixels. Labels of the same configuration share it.
class FreeTypeFont : public Font {
public:
    static FreeTypeFont* get(const FontConfig& config);     // null: no such font file

    std::optional<GlyphMetrics> find(char32_t letter) override;
    float getKerning(char32_t left, char32_t right) override { return file->getKerning(left, right) * config.size; }
    float getAscent() const override { return file->getAscent() * config.size; }
    float getLineHeight() const override { return file->getLineHeight() * config.size; }
    GlyphPicture getPicture(char32_t letter) override;
    bool hasEffects() const override { return true; }
    float getPixelsPerPoint() const override { return pixelsPerPoint; }
    int getRevision() override;

private:
    FreeTypeFont(const FontConfig& config, FontFile* file) : config(config), file(file) {}

    // A letter in the atlas: `pixels` is its size there, `box` its rectangle in points, relative to the pen.
    struct Letter {
        GlyphAtlas::Position atlasPosition;
        Vec2 pixels;
        Rect box;
    };
    Letter draw(char32_t letter);

    FontConfig config;                                      // with the file's full path
    RefPtr<FontFile> file;
    GlyphAtlas atlas;
    std::unordered_map<char32_t, Letter> letters;
    float pixelsPerPoint = 0;                               // of the letters in the atlas
};

}  // namespace engine
