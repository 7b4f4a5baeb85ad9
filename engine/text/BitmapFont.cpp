#include "engine/text/BitmapFont.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <string_view>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/render/TextureCache.h"

namespace engine {

namespace {
constexpr size_t kMaxPages = 64;

uint64_t makePair(char32_t left, char32_t right) { return static_cast<uint64_t>(left) << 32 | right; }

// A line of the file: a word that tells its kind, then `name=value`, where a value may stand in quotes.
class Line {
public:
    explicit Line(std::string_view line) {
        kind = cut(line, " ");
        while (!line.empty()) {
            const std::string_view name = cut(line, "=");
            const bool quoted = line.starts_with('"');
            if (quoted) line.remove_prefix(1);
            values[name.substr(std::min(name.find_first_not_of(' '), name.size()))] = cut(line, quoted ? "\"" : " ");
        }
    }

    std::string_view getKind() const { return kind; }

    std::string getText(std::string_view name) const {
        const auto found = values.find(name);
        return found == values.end() ? std::string() : std::string(found->second);
    }

    // Numbers that no font needs are as good as none.
    float getNumber(std::string_view name) const {
        const float number = std::strtof(getText(name).c_str(), nullptr);
        return std::abs(number) < 1e6f ? number : 0;
    }

    char32_t getLetter(std::string_view name) const { return static_cast<char32_t>(std::max(getNumber(name), 0.0f)); }

private:
    // What stands before the separator, which goes too.
    static std::string_view cut(std::string_view& line, std::string_view separator) {
        const size_t end = std::min(line.find(separator), line.size());
        const std::string_view part = line.substr(0, end);
        line.remove_prefix(std::min(end + separator.size(), line.size()));
        return part;
    }

    std::string_view kind;
    std::map<std::string_view, std::string_view> values;
};
}  // namespace

BitmapFont* BitmapFont::create(const std::string& fntFile) {
    auto* font = new BitmapFont;
    const std::string folder = fntFile.substr(0, fntFile.rfind('/') + 1);
    const bool complete = font->read(Files::readText(fntFile), folder);
    if (!complete) Log::writeOnce("Warning: can't read %s", fntFile.c_str());
    return finishCreate(font, complete);
}

bool BitmapFont::read(const std::string& text, const std::string& folder) {
    for (size_t begin = 0, end; begin < text.size(); begin = end + 1) {
        end = std::min(text.find_first_of("\r\n", begin), text.size());
        const Line line(std::string_view(text).substr(begin, end - begin));
        if (line.getKind() == "info") {
            size = std::abs(line.getNumber("size"));
        } else if (line.getKind() == "common") {
            lineHeight = line.getNumber("lineHeight");
            base = line.getNumber("base");
        } else if (line.getKind() == "page") {
            Texture* page = TextureCache::load(folder + line.getText("file"));
            if (!page || pages.size() == kMaxPages) return false;
            pages.push_back(page);
        } else if (line.getKind() == "char") {
            Glyph& glyph = glyphs[line.getLetter("id")];
            glyph.source = {{line.getNumber("x"), line.getNumber("y")}, {line.getNumber("width"), line.getNumber("height")}};
            glyph.offset = {line.getNumber("xoffset"), line.getNumber("yoffset")};
            glyph.advance = line.getNumber("xadvance");
            glyph.page = static_cast<int>(line.getNumber("page"));
        } else if (line.getKind() == "kerning") {
            kernings[makePair(line.getLetter("first"), line.getLetter("second"))] = line.getNumber("amount");
        }
    }
    scale = 1 / Texture::getContentScale();
    return !pages.empty() && !glyphs.empty() && lineHeight > 0;
}

void BitmapFont::setSize(float points) {
    if (size > 0 && points >= 0) scale = points / size;
}

Rect BitmapFont::getBox(const Glyph& glyph) const {
    const Size& pixels = glyph.source.size;
    const Vec2 corner(glyph.offset.x, base - glyph.offset.y - pixels.height);
    return {corner * scale, {pixels.width * scale, pixels.height * scale}};
}

std::optional<GlyphMetrics> BitmapFont::find(char32_t letter) {
    const auto found = glyphs.find(letter);
    if (found == glyphs.end()) return std::nullopt;
    return GlyphMetrics{found->second.advance * scale, getBox(found->second)};
}

float BitmapFont::getKerning(char32_t left, char32_t right) {
    const auto found = kernings.find(makePair(left, right));
    return found == kernings.end() ? 0 : found->second * scale;
}

GlyphPicture BitmapFont::getPicture(char32_t letter) {
    const auto found = glyphs.find(letter);
    if (found == glyphs.end()) return {};
    const Glyph& glyph = found->second;
    if (glyph.page < 0 || glyph.page >= static_cast<int>(pages.size()) || glyph.source.size.width <= 0) return {};

    Texture* page = pages[glyph.page];
    const Vec2 pageSize(page->getPixelWidth(), page->getPixelHeight());
    const Vec2 corner = glyph.source.origin, extent(glyph.source.size.width, glyph.source.size.height);
    return {page, getBox(glyph), corner / pageSize, (corner + extent) / pageSize};
}

}  // namespace engine
