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
// More than any letter on a screen needs; a broken font may ask for anything.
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

// The files in use, by full path. It owns none of them.
std::map<std::string, FontFile*>& openFiles() {
    static auto& shared = *new std::map<std::string, FontFile*>;
    return shared;
}

// Loads a letter's outline in a size and turns it into coverage. Null when there is nothing to see, or too much.
FT_GlyphSlot rasterise(FT_Face face, char32_t letter, float pixelSize) {
    const FT_UInt index = FT_Get_Char_Index(face, letter);
    const FT_F26Dot6 size = std::lround(std::clamp(pixelSize, 0.0f, kMaxPixelSize) * 64);
    if (index == 0 || size == 0 || FT_Set_Char_Size(face, size, size, 72, 72) != 0) return nullptr;
    if (FT_Load_Glyph(face, index, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT) != 0) return nullptr;

    const FT_GlyphSlot glyph = face->glyph;
    if (glyph->format != FT_GLYPH_FORMAT_OUTLINE) return nullptr;
    FT_BBox box;
    FT_Outline_Get_CBox(&glyph->outline, &box);
    if (std::max(box.xMax - box.xMin, box.yMax - box.yMin) > kMaxBitmapSide * 64) return nullptr;
    if (FT_Render_Glyph(glyph, FT_RENDER_MODE_NORMAL) != 0) return nullptr;
    return glyph->bitmap.width > 0 && glyph->bitmap.rows > 0 ? glyph : nullptr;
}

// Grows a shape that lies in the alpha channel into the others, by discs round the pixels of its edge. A pixel that is
// covered in part counts as an edge that runs through it.
void grow(FontFile::Bitmap& bitmap, float radius) {
    const int reach = static_cast<int>(std::ceil(radius));
    const auto at = [&](int x, int y) { return &bitmap.pixels[(static_cast<size_t>(y) * bitmap.width + x) * 4]; };
    const auto growPixel = [&](int x, int y, float coverage) {
        for (int dy = -reach; dy <= reach; ++dy) {
            for (int dx = -reach; dx <= reach; ++dx) {
                uint8_t* target = at(x + dx, y + dy);
                if (*target == 255) continue;
                const float distance = std::sqrt(static_cast<float>(dx * dx + dy * dy));
                const float grown = std::clamp(radius + coverage - distance, 0.0f, 1.0f);
                std::fill_n(target, 3, std::max(*target, static_cast<uint8_t>(std::lround(grown * 255))));
            }
        }
    };
    // The shape keeps as far from the bitmap's border as it may grow.
    for (int y = reach; y < bitmap.height - reach; ++y) {
        for (int x = reach; x < bitmap.width - reach; ++x) {
            const uint8_t coverage = at(x, y)[3];
            if (coverage == 0) continue;
            const bool inside = coverage == 255 && reach > 0 && at(x - 1, y)[3] == 255 && at(x + 1, y)[3] == 255 &&
                                at(x, y - 1)[3] == 255 && at(x, y + 1)[3] == 255;
            if (inside) std::fill_n(at(x, y), 3, 255);
            else growPixel(x, y, coverage / 255.0f);
        }
    }
}
}  // namespace

FontFile* FontFile::open(const std::string& name) {
    const std::string path = Files::fullPath(name);
    const auto opened = openFiles().find(path);
    if (opened != openFiles().end()) return opened->second;

    auto content = std::make_unique<const std::string>(Files::readText(path));
    const auto* bytes = reinterpret_cast<const FT_Byte*>(content->data());
    FT_Face face = nullptr;
    if (!library() || FT_New_Memory_Face(library(), bytes, static_cast<FT_Long>(content->size()), 0, &face) != 0) {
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
    const FT_GlyphSlot glyph = rasterise(face, letter, pixelSize);
    if (!glyph) return {};
    const float radius = std::clamp(outlinePixels, 0.0f, kMaxOutline);
    const int border = static_cast<int>(std::ceil(radius));
    const FT_Bitmap& coverage = glyph->bitmap;
    Bitmap bitmap{glyph->bitmap_left - border, glyph->bitmap_top + border, static_cast<int>(coverage.width) + 2 * border,
                  static_cast<int>(coverage.rows) + 2 * border, {}};
    bitmap.pixels.resize(static_cast<size_t>(bitmap.width) * bitmap.height * 4);
    for (unsigned y = 0; y < coverage.rows; ++y) {
        const uint8_t* source = coverage.buffer + static_cast<ptrdiff_t>(y) * coverage.pitch;
        uint8_t* target = &bitmap.pixels[(static_cast<size_t>(y + border) * bitmap.width + border) * 4];
        for (unsigned x = 0; x < coverage.width; ++x) target[x * 4 + 3] = source[x];
    }
    grow(bitmap, radius);
    return bitmap;
}

}  // namespace engine
