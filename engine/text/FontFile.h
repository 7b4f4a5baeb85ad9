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

// An open font file, shared by all sizes of the font that are in use. Lengths are fractions of the font's size.
class FontFile : public Ref {
public:
    static FontFile* open(const std::string& name);         // null: missing, or not a scalable font
    ~FontFile() override;

    std::optional<GlyphMetrics> find(char32_t letter);
    float getKerning(char32_t left, char32_t right) const;
    float getAscent() const { return ascent; }
    float getLineHeight() const { return lineHeight; }

    // The pixels of a letter. Alpha holds the coverage of the letter itself; red, green and blue hold the coverage of
    // the letter with its outline.
    struct Bitmap {
        int left = 0, top = 0;                              // the top left corner, relative to the pen, y up
        int width = 0, height = 0;                          // 0: the letter is invisible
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
