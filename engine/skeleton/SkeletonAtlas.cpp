#include "engine/skeleton/SkeletonAtlas.h"

#include <cmath>
#include <cstdlib>
#include <sstream>
#include <string_view>

#include "engine/render/TextureCache.h"

namespace engine {

namespace {
std::string trim(const std::string& text) {
    const size_t begin = text.find_first_not_of(" \t\r");
    return begin == std::string::npos ? "" : text.substr(begin, text.find_last_not_of(" \t\r") + 1 - begin);
}

// "12, 34"; a part that is no number, or too large for a picture, is 0.
Vec2 parsePair(const std::string& text) {
    const size_t comma = std::min(text.find(','), text.size() - 1);
    const auto parse = [](const std::string& number) {
        const float value = std::strtof(number.c_str(), nullptr);
        return std::abs(value) <= 65536 ? value : 0;
    };
    return text.empty() ? Vec2() : Vec2(parse(text), parse(text.substr(comma + 1)));
}

// What the text tells about a region, in pixels. Sizes are those of the upright picture.
struct Entry {
    std::string name;
    // `corner` is measured from the page's top left corner, `offset` from the whole picture's bottom left one.
    Vec2 corner, size, wholeSize, offset;
    bool rotated = false;                       // a quarter turn counter-clockwise in the page
};

AtlasRegion makeRegion(const Entry& entry, Texture* page, Vec2 pageSize) {
    AtlasRegion region;
    region.texture = page;
    if (pageSize.x <= 0 || pageSize.y <= 0) {
        pageSize = page ? Vec2(page->getPixelWidth(), page->getPixelHeight()) : Vec2(1, 1);
    }
    const Vec2 low = entry.corner / pageSize;
    const Vec2 high = (entry.corner + (entry.rotated ? Vec2(entry.size.y, entry.size.x) : entry.size)) / pageSize;
    if (entry.rotated) region.texCoords = {high, Vec2(high.x, low.y), low, Vec2(low.x, high.y)};
    else region.texCoords = getCorners({low.x, high.y}, {high.x, low.y});

    if (entry.wholeSize.x > 0 && entry.wholeSize.y > 0) {
        region.low = entry.offset / entry.wholeSize;
        region.high = (entry.offset + entry.size) / entry.wholeSize;
    }
    return region;
}
}  // namespace

SkeletonAtlas SkeletonAtlas::read(const std::string& text, const std::string& folder) {
    SkeletonAtlas atlas;
    std::istringstream lines(text);
    Texture* page = nullptr;
    Vec2 pageSize;
    Entry entry;
    const auto finishEntry = [&] {
        if (!entry.name.empty()) atlas.regions[entry.name] = makeRegion(entry, page, pageSize);
        entry = {};
    };

    bool inPage = false;                        // an empty line ends a page
    for (std::string line; std::getline(lines, line);) {
        const std::string trimmed = trim(line);
        const size_t colon = trimmed.find(": ");
        if (trimmed.empty()) {
            finishEntry();
            inPage = false;
        } else if (!inPage) {
            inPage = true;
            page = TextureCache::load(folder + trimmed);
            if (page) atlas.pages.add(page);
            pageSize = {};
        } else if (colon == std::string::npos) {
            finishEntry();
            entry.name = trimmed;
        } else {
            const std::string key = trimmed.substr(0, colon), value = trimmed.substr(colon + 2);
            if (entry.name.empty()) {
                if (key == "size") pageSize = parsePair(value);
            } else if (key == "rotate") entry.rotated = value == "true" || value == "90";
            else if (key == "xy") entry.corner = parsePair(value);
            else if (key == "size") entry.size = parsePair(value);
            else if (key == "orig") entry.wholeSize = parsePair(value);
            else if (key == "offset") entry.offset = parsePair(value);
        }
    }
    finishEntry();
    return atlas;
}

}  // namespace engine
