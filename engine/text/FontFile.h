#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/text/Font.h"

struct FT_FaceRec_;

namespace engine {

// An opened font file, shared by all sizes in use. Lengths are shares of the font's size, the same at every scale.
class FontFile : public Ref {
public:
    static FontFile* open(const std::string& name);         // null: missing, or no font with outlines
    ~FontFile() override;

    std::optional<GlyphMetrics> find(char32_t letter);
    float getKerning(char32_t left, char32_t right) const;
    float getAscent() const { return ascent; }
    float getLineHeight() const { return lineHeight; }

    // A letter's pixels: the glyph in alpha, the glyph grown by the outline in the colours.
    struct Bitmap {
        int left = 0, top = 0;                              // its top left corner, from the pen on the baseline, y up
        int width = 0, height = 0;                          // 0: nothing to see
        std::vector<uint8_t> pixels;                        // RGBA, rows from the top
    };
    Bitmap draw(char32_t letter, float pixelSize, float outlinePixels) const;

private:
    struct Content;

    FontFile() = default;

    std::string path;
    std::unique_ptr<Content> content;                       // must live as long as the face, which reads from it
    FT_FaceRec_* face = nullptr;
    float ascent = 0, lineHeight = 0;
    std::unordered_map<char32_t, std::optional<GlyphMetrics>> known;
};

}  // namespace engine
