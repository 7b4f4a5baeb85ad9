#include "engine/text/FontFile.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <utility>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {
// Limits against broken font files. No letter on a screen comes near them.
constexpr float kMaxPixelSize = 512;
constexpr int kMaxBitmapSide = 1500;
constexpr float kMaxOutline = 64;

// Never closed: fonts may be released as late as the process ends.
FT_Library library() {
    static FT_Library shared = [] {
        FT_Library made = nullptr;
        return FT_Init_FreeType(&made) == 0 ? made : nullptr;
    }();
    return shared;
}

// How many bytes of a font file are read first. In the game's fonts they hold the tables, the letters that most
// players need, and the letters in the names of all languages.
constexpr size_t kFirstBytes = 1 << 19;

// The files in use, by full path. The map owns none of them.
std::map<std::string, FontFile*>& openFiles() {
    static auto& shared = *new std::map<std::string, FontFile*>;
    return shared;
}

// Draws a letter as one byte of coverage for each pixel. Null when the letter is missing, invisible or too large.
FT_GlyphSlot rasterise(FT_Face face, char32_t letter, float pixelSize) {
    const FT_UInt index = FT_Get_Char_Index(face, letter);
    const FT_F26Dot6 size = std::lround(std::clamp(pixelSize, 0.0f, kMaxPixelSize) * 64);
    if (index == 0 || size == 0 || FT_Set_Char_Size(face, size, size, 72, 72) != 0) return nullptr;
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_NO_HINTING) != 0) return nullptr;

    const FT_GlyphSlot glyph = face->glyph;
    if (glyph->format != FT_GLYPH_FORMAT_OUTLINE) return nullptr;
    FT_BBox box;
    FT_Outline_Get_CBox(&glyph->outline, &box);
    if (std::max(box.xMax - box.xMin, box.yMax - box.yMin) > kMaxBitmapSide * 64) return nullptr;
    if (FT_Render_Glyph(glyph, FT_RENDER_MODE_NORMAL) != 0) return nullptr;
    return glyph->bitmap.width > 0 && glyph->bitmap.rows > 0 ? glyph : nullptr;
}

// The coverage of a letter's pixels, 0 to 255, with an empty border that is as wide as the outline.
struct Shape {
    uint8_t* at(int x, int y) { return &pixels[static_cast<size_t>(y) * width + x]; }

    int width, height;
    std::vector<uint8_t> pixels = std::vector<uint8_t>(static_cast<size_t>(width) * height);
};

// Widens a shape by `radius`, by drawing a disc around each pixel of its edge. The less a pixel is covered, the
// smaller is its disc, since the edge runs through it.
Shape grow(Shape& shape, float radius) {
    if (radius <= 0) return shape;
    const int reach = static_cast<int>(std::ceil(radius)), side = 2 * reach + 1;
    std::vector<int> disc;                          // for each neighbour, what is added to the pixel's coverage
    for (int y = -reach; y <= reach; ++y) {
        for (int x = -reach; x <= reach; ++x) {
            disc.push_back(std::lround((radius - std::sqrt(static_cast<float>(x * x + y * y))) * 255));
        }
    }
    Shape grown{shape.width, shape.height};
    for (int y = reach; y < shape.height - reach; ++y) {
        for (int x = reach; x < shape.width - reach; ++x) {
            const int coverage = *shape.at(x, y);
            if (coverage == 0) continue;
            const bool isInside = coverage == 255 && *shape.at(x - 1, y) == 255 && *shape.at(x + 1, y) == 255 &&
                                  *shape.at(x, y - 1) == 255 && *shape.at(x, y + 1) == 255;
            if (isInside) {
                *grown.at(x, y) = 255;
                continue;
            }
            for (int row = 0; row < side; ++row) {
                uint8_t* target = grown.at(x - reach, y - reach + row);
                const int* source = &disc[static_cast<size_t>(row) * side];
                for (int i = 0; i < side; ++i) {
                    target[i] = static_cast<uint8_t>(std::clamp(source[i] + coverage, static_cast<int>(target[i]), 255));
                }
            }
        }
    }
    return grown;
}
}  // namespace

// The stream that FreeType reads a font from. It holds only the beginning of the file, since a font with the letters
// of all languages is large. When a letter further back is needed, it reads the whole file: a file in an app's package
// can only be read from its beginning.
struct FontFile::Content {
    explicit Content(const std::string& path) : path(path) {
        stream.size = Files::getSize(path);
        stream.descriptor.pointer = this;
        stream.read = [](FT_Stream from, unsigned long offset, unsigned char* into, unsigned long count) {
            return static_cast<Content*>(from->descriptor.pointer)->read(offset, into, count);
        };
    }

    // Returns the number of bytes that were read. With a `count` of 0 FreeType only seeks: then 0 means success, and 1
    // an offset beyond the end.
    unsigned long read(size_t offset, unsigned char* into, size_t count) {
        if (count == 0) return offset > stream.size;
        if (offset >= stream.size) return 0;
        const size_t end = offset + std::min<size_t>(count, stream.size - offset);
        if (end > bytes.size()) {
            const size_t wanted = end > kFirstBytes ? stream.size : std::min<size_t>(kFirstBytes, stream.size);
            std::string more = Files::readStart(path, wanted);
            if (more.size() < end) return 0;                // fails, but keeps the bytes that it has
            bytes = std::move(more);
        }
        return bytes.copy(reinterpret_cast<char*>(into), count, offset);
    }

    std::string path, bytes;
    FT_StreamRec stream{};
};

FontFile* FontFile::open(const std::string& name) {
    const std::string path = Files::fullPath(name);
    const auto opened = openFiles().find(path);
    if (opened != openFiles().end()) return opened->second;

    auto content = std::make_unique<Content>(path);
    FT_Open_Args source{};
    source.flags = FT_OPEN_STREAM;
    source.stream = &content->stream;
    FT_Face face = nullptr;
    if (!library() || FT_Open_Face(library(), &source, 0, &face) != 0) {
        Log::writeOnce("Warning: can't read %s", name.c_str());
        return nullptr;
    }
    if (!FT_IS_SCALABLE(face) || face->units_per_EM == 0) {
        FT_Done_Face(face);
        Log::writeOnce("Warning: can't read %s", name.c_str());
        return nullptr;
    }
    auto* file = new FontFile;
    file->path = path;
    file->content = std::move(content);
    file->face = face;
    const float unit = face->units_per_EM;
    file->ascent = face->ascender / unit;
    file->lineHeight = (face->ascender - face->descender) / unit;
    openFiles()[path] = file;
    file->autorelease();
    return file;
}

FontFile::~FontFile() {
    openFiles().erase(path);
    FT_Done_Face(face);
}

std::optional<GlyphMetrics> FontFile::find(char32_t letter) {
    const auto found = known.find(letter);
    if (found != known.end()) return found->second;

    const FT_UInt glyph = FT_Get_Char_Index(face, letter);
    if (glyph == 0) return known[letter];
    if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0) return std::nullopt;     // the file may be readable later

    const float unit = face->units_per_EM;
    const FT_Glyph_Metrics& units = face->glyph->metrics;
    const Vec2 corner(units.horiBearingX, units.horiBearingY - units.height);
    return known[letter] = GlyphMetrics{units.horiAdvance / unit, {corner / unit, {units.width / unit, units.height / unit}}};
}

float FontFile::getKerning(char32_t left, char32_t right) const {
    if (!FT_HAS_KERNING(face)) return 0;
    FT_Vector kerning{0, 0};
    FT_Get_Kerning(face, FT_Get_Char_Index(face, left), FT_Get_Char_Index(face, right), FT_KERNING_UNSCALED, &kerning);
    return kerning.x / static_cast<float>(face->units_per_EM);
}

FontFile::Bitmap FontFile::draw(char32_t letter, float pixelSize, float outlinePixels) const {
    const FT_GlyphSlot glyph = rasterise(face, letter, pixelSize);
    if (!glyph) return {};
    const float radius = std::clamp(outlinePixels, 0.0f, kMaxOutline);
    const int border = static_cast<int>(std::ceil(radius));
    const FT_Bitmap& coverage = glyph->bitmap;
    Shape shape{static_cast<int>(coverage.width) + 2 * border, static_cast<int>(coverage.rows) + 2 * border};
    for (int y = 0; y < static_cast<int>(coverage.rows); ++y) {
        std::copy_n(coverage.buffer + static_cast<ptrdiff_t>(y) * coverage.pitch, coverage.width, shape.at(border, y + border));
    }
    const Shape grown = grow(shape, radius);
    Bitmap bitmap{glyph->bitmap_left - border, glyph->bitmap_top + border, shape.width, shape.height, {}};
    bitmap.pixels.resize(shape.pixels.size() * 4);
    for (size_t i = 0; i < shape.pixels.size(); ++i) {
        std::fill_n(&bitmap.pixels[i * 4], 3, grown.pixels[i]);
        bitmap.pixels[i * 4 + 3] = shape.pixels[i];
    }
    return bitmap;
}

}  // namespace engine
