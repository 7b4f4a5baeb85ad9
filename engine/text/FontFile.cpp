#include "engine/text/FontFile.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

#include "engine/base/Log.h"
#include "engine/platform/Files.h"

namespace engine {

namespace {
// More than any letter on a screen needs; a broken font may ask for anything.
constexpr float kMaxPixelSize = 512;
constexpr int kMaxBitmapSide = 2048;

// Never closed: fonts may be released as late as the process ends.
FT_Library library() {
    static FT_Library shared = [] {
        FT_Library made = nullptr;
        return FT_Init_FreeType(&made) == 0 ? made : nullptr;
    }();
    return shared;
}

// The files in use, by full path. It owns none of them.
std::map<std::string, FontFile*>& openFiles() {
    static auto& shared = *new std::map<std::string, FontFile*>;
    return shared;
}

struct GlyphDeleter {
    void operator()(FT_Glyph glyph) const { FT_Done_Glyph(glyph); }
};
using GlyphPointer = std::unique_ptr<FT_GlyphRec, GlyphDeleter>;

struct StrokerDeleter {
    void operator()(FT_Stroker stroker) const { FT_Stroker_Done(stroker); }
};

GlyphPointer grow(FT_Glyph outline, float pixels) {
    FT_Stroker made = nullptr;
    if (FT_Stroker_New(library(), &made) != 0) return nullptr;
    const std::unique_ptr<FT_StrokerRec_, StrokerDeleter> stroker(made);
    FT_Stroker_Set(made, std::lround(pixels * 64), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
    return GlyphPointer(FT_Glyph_StrokeBorder(&outline, made, false, false) == 0 ? outline : nullptr);
}

// Turns an outline into pixels. Null when there are none, or too many.
GlyphPointer rasterise(FT_Glyph outline) {
    if (!outline) return nullptr;
    FT_BBox box;
    FT_Glyph_Get_CBox(outline, FT_GLYPH_BBOX_PIXELS, &box);
    const FT_Pos width = box.xMax - box.xMin, height = box.yMax - box.yMin;
    if (width <= 0 || height <= 0 || width > kMaxBitmapSide || height > kMaxBitmapSide) return nullptr;
    return GlyphPointer(FT_Glyph_To_Bitmap(&outline, FT_RENDER_MODE_NORMAL, nullptr, false) == 0 ? outline : nullptr);
}

// Writes a glyph's coverage into some channels of a bitmap that is large enough for it.
void write(const FT_BitmapGlyph glyph, FontFile::Bitmap& into, int firstChannel, int channels) {
    const FT_Bitmap& from = glyph->bitmap;
    for (unsigned row = 0; row < from.rows; ++row) {
        const uint8_t* source = from.buffer + static_cast<ptrdiff_t>(row) * from.pitch;
        const int y = into.top - glyph->top + row, x = glyph->left - into.left;
        uint8_t* target = &into.pixels[(static_cast<size_t>(y) * into.width + x) * 4];
        for (unsigned column = 0; column < from.width; ++column, target += 4) {
            std::fill_n(target + firstChannel, channels, source[column]);
        }
    }
}
}  // namespace

FontFile* FontFile::open(const std::string& name) {
    const std::string path = Files::fullPath(name);
    const auto opened = openFiles().find(path);
    if (opened != openFiles().end()) return opened->second;

    FT_Face face = nullptr;
    if (path.empty() || !library() || FT_New_Face(library(), path.c_str(), 0, &face) != 0) {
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

    std::optional<GlyphMetrics>& metrics = known[letter];
    const FT_UInt glyph = FT_Get_Char_Index(face, letter);
    if (glyph == 0 || FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE) != 0) return metrics;

    const float unit = face->units_per_EM;
    const FT_Glyph_Metrics& units = face->glyph->metrics;
    const Vec2 corner(units.horiBearingX, units.horiBearingY - units.height);
    metrics = GlyphMetrics{units.horiAdvance / unit, {corner / unit, {units.width / unit, units.height / unit}}};
    return metrics;
}

float FontFile::getKerning(char32_t left, char32_t right) const {
    if (!FT_HAS_KERNING(face)) return 0;
    FT_Vector kerning{0, 0};
    FT_Get_Kerning(face, FT_Get_Char_Index(face, left), FT_Get_Char_Index(face, right), FT_KERNING_UNSCALED, &kerning);
    return kerning.x / static_cast<float>(face->units_per_EM);
}

FontFile::Bitmap FontFile::draw(char32_t letter, float pixelSize, float outlinePixels) const {
    const FT_UInt index = FT_Get_Char_Index(face, letter);
    const FT_F26Dot6 size = std::lround(std::clamp(pixelSize, 0.0f, kMaxPixelSize) * 64);
    if (index == 0 || size == 0 || FT_Set_Char_Size(face, size, size, 72, 72) != 0) return {};
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) return {};
    FT_Glyph loaded = nullptr;
    if (FT_Get_Glyph(face->glyph, &loaded) != 0) return {};
    const GlyphPointer outline(loaded);
    if (outline->format != FT_GLYPH_FORMAT_OUTLINE) return {};

    const GlyphPointer border = outlinePixels > 0 ? grow(outline.get(), outlinePixels) : nullptr;
    const GlyphPointer plain = rasterise(outline.get()), grown = rasterise(border ? border.get() : outline.get());
    if (!grown || !plain) return {};

    // The grown glyph holds the plain one, but rounding may put an edge of either a pixel further out.
    const auto large = reinterpret_cast<FT_BitmapGlyph>(grown.get()), small = reinterpret_cast<FT_BitmapGlyph>(plain.get());
    const auto right = [](FT_BitmapGlyph glyph) { return glyph->left + static_cast<int>(glyph->bitmap.width); };
    const auto bottom = [](FT_BitmapGlyph glyph) { return glyph->top - static_cast<int>(glyph->bitmap.rows); };
    Bitmap bitmap;
    bitmap.left = std::min(large->left, small->left);
    bitmap.top = std::max(large->top, small->top);
    bitmap.width = std::max(right(large), right(small)) - bitmap.left;
    bitmap.height = bitmap.top - std::min(bottom(large), bottom(small));
    bitmap.pixels.resize(static_cast<size_t>(bitmap.width) * bitmap.height * 4);
    write(large, bitmap, 0, 3);
    write(small, bitmap, 3, 1);
    return bitmap;
}

}  // namespace engine
