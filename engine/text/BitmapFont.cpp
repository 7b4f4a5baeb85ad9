#include "engine/text/BitmapFont.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <map>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Log.h"
#include "engine/platform/Files.h"
#include "engine/render/TextureCache.h"

namespace engine {

namespace {
constexpr size_t kMaxPages = 64;

uint64_t makePair(char32_t left, char32_t right) { return static_cast<uint64_t>(left) << 32 | right; }

// A line of the file, such as `char id=65 x=0 y=12`: its kind, then values with their names. A value may be in quotes.
class Line {
public:
    explicit Line(std::string_view line) {
        kind = cut(line, " ");
        values.reserve(16);
        while (!line.empty()) {
            const std::string_view name = cut(line, "=");
            const bool quoted = line.starts_with('"');
            if (quoted) line.remove_prefix(1);
            const std::string_view value = cut(line, quoted ? "\"" : " ");
            values.emplace_back(name.substr(std::min(name.find_first_not_of(' '), name.size())), value);
        }
    }

    std::string_view getKind() const { return kind; }

    std::string getText(std::string_view name) const {
        const auto found = std::find_if(values.begin(), values.end(), [&](const auto& value) { return value.first == name; });
        return found == values.end() ? std::string() : std::string(found->second);
    }

    // Numbers that are too large for any font read as 0.
    float getNumber(std::string_view name) const {
        const float number = std::strtof(getText(name).c_str(), nullptr);
        return std::abs(number) < 1e6f ? number : 0;
    }

    char32_t getLetter(std::string_view name) const { return static_cast<char32_t>(std::max(getNumber(name), 0.0f)); }

private:
    // Returns the part of the line before the separator, and removes that part and the separator from the line.
    static std::string_view cut(std::string_view& line, std::string_view separator) {
        const size_t end = std::min(line.find(separator), line.size());
        const std::string_view part = line.substr(0, end);
        line.remove_prefix(std::min(end + separator.size(), line.size()));
        return part;
    }

    std::string_view kind;
    std::vector<std::pair<std::string_view, std::string_view>> values;      // names and values
};

// A letter, in pixels. `source` is its rectangle in the texture `page`, from the top left corner. `offset` is the
// distance of its top left corner from the pen (x) and from the top of the line (y).
struct Glyph {
    Rect source;
    Vec2 offset;
    float advance = 0;
    int page = 0;
};
}  // namespace

struct BitmapFont::Letters {
    ~Letters() {
        for (const Texture* page : pages) TextureCache::remove(page->getPath());
    }

    bool read(const std::string& text, const std::string& folder);

    // The rectangle of a letter's picture in points, relative to the pen. `scale` is in points per pixel.
    Rect getBox(const Glyph& glyph, float scale) const {
        const Size& pixels = glyph.source.size;
        const Vec2 corner(glyph.offset.x, base - glyph.offset.y - pixels.height);
        return {corner * scale, {pixels.width * scale, pixels.height * scale}};
    }

    std::unordered_map<char32_t, Glyph> glyphs;
    std::unordered_map<uint64_t, float> kernings;               // by the pair of letters
    std::vector<RefPtr<Texture>> pages;
    float size = 0, base = 0, lineHeight = 0;                   // pixels
};

bool BitmapFont::Letters::read(const std::string& text, const std::string& folder) {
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
    return !pages.empty() && !glyphs.empty() && lineHeight > 0;
}

BitmapFont* BitmapFont::create(const std::string& fntFile) {
    auto* font = new BitmapFont;
    font->letters = open(fntFile);
    font->scale = 1 / Texture::getContentScale();
    if (!font->letters) Log::writeOnce("Warning: can't read %s", fntFile.c_str());
    return finishCreate(font, font->letters != nullptr);
}

std::shared_ptr<const BitmapFont::Letters> BitmapFont::open(const std::string& fntFile) {
    static auto& opened = *new std::map<std::string, std::weak_ptr<const Letters>>;     // by full path
    std::weak_ptr<const Letters>& known = opened[Files::fullPath(fntFile)];
    if (auto letters = known.lock()) return letters;

    const auto letters = std::make_shared<Letters>();
    if (!letters->read(Files::readText(fntFile), fntFile.substr(0, fntFile.rfind('/') + 1))) return nullptr;
    known = letters;
    return letters;
}

void BitmapFont::setSize(float points) {
    if (letters->size > 0 && points >= 0) scale = points / letters->size;
}

float BitmapFont::getAscent() const { return letters->base * scale; }

float BitmapFont::getLineHeight() const { return letters->lineHeight * scale; }

std::optional<GlyphMetrics> BitmapFont::find(char32_t letter) {
    const auto found = letters->glyphs.find(letter);
    if (found == letters->glyphs.end()) return std::nullopt;
    return GlyphMetrics{found->second.advance * scale, letters->getBox(found->second, scale)};
}

float BitmapFont::getKerning(char32_t left, char32_t right) {
    const auto found = letters->kernings.find(makePair(left, right));
    return found == letters->kernings.end() ? 0 : found->second * scale;
}

GlyphPicture BitmapFont::getPicture(char32_t letter) {
    const auto found = letters->glyphs.find(letter);
    if (found == letters->glyphs.end()) return {};
    const Glyph& glyph = found->second;
    const std::vector<RefPtr<Texture>>& pages = letters->pages;
    if (glyph.page < 0 || glyph.page >= static_cast<int>(pages.size()) || glyph.source.size.width <= 0) return {};

    Texture* page = pages[glyph.page];
    const Vec2 pageSize(page->getPixelWidth(), page->getPixelHeight());
    const Vec2 corner = glyph.source.origin, extent(glyph.source.size.width, glyph.source.size.height);
    return {page, letters->getBox(glyph, scale), corner / pageSize, (corner + extent) / pageSize};
}

}  // namespace engine
