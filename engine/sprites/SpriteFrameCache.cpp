#include "engine/sprites/SpriteFrameCache.h"

#include <map>

#include "engine/base/Log.h"
#include "engine/base/Map.h"
#include "engine/base/Value.h"
#include "engine/platform/Files.h"
#include "engine/platform/Plist.h"
#include "engine/render/TextureCache.h"
#include "engine/sprites/SpriteFrame.h"

namespace engine {

namespace {
using Frames = Map<std::string, SpriteFrame*>;

struct Cache {
    Frames frames;
    std::map<std::string, Frames> sheets;           // by full path of the plist
};

// Never destroyed: the GL may be gone when the process ends.
Cache& cache() {
    static auto* shared = new Cache;
    return *shared;
}

const Value& find(const Value::Map& map, const char* key) {
    static const Value none;
    const auto found = map.find(key);
    return found == map.end() ? none : found->second;
}

std::string getTextureFile(const std::string& sheet, const Value::Map& plist) {
    const std::string name = find(find(plist, "metadata").asMap(), "textureFileName").asString();
    if (name.empty()) return sheet.substr(0, sheet.rfind('.')) + ".png";
    return sheet.substr(0, sheet.rfind('/') + 1) + name;
}

// "{{x,y},{width,height}}"
Rect parseRect(const std::string& text) {
    const size_t middle = text.find("},");
    if (middle == std::string::npos || text.front() != '{' || text.back() != '}') return {};
    return {parseVec2(text.substr(1, middle)), parseSize(text.substr(middle + 2, text.size() - middle - 3))};
}

// Whether the frame lies in the texture. Those of a damaged sheet may not.
bool liesIn(const Texture& texture, const SpriteFrame::Layout& layout) {
    const Size size = layout.rect.size;
    const Size taken = layout.rotated ? Size{size.height, size.width} : size;
    return layout.rect.origin.x >= 0 && layout.rect.origin.y >= 0 && size.width >= 0 && size.height >= 0 &&
           layout.rect.origin.x + taken.width <= texture.getPixelWidth() &&
           layout.rect.origin.y + taken.height <= texture.getPixelHeight();
}

Frames readFrames(const Value::Map& descriptions, Texture* texture) {
    Frames frames;
    for (const auto& [name, value] : descriptions) {
        const Value::Map& description = value.asMap();
        SpriteFrame::Layout layout;
        layout.rect = parseRect(find(description, "frame").asString());
        layout.offset = parseVec2(find(description, "offset").asString());
        layout.originalSize = parseSize(find(description, "sourceSize").asString());
        layout.rotated = find(description, "rotated").asBool();
        if (layout.originalSize == Size()) layout.originalSize = layout.rect.size;
        if (liesIn(*texture, layout)) frames.set(name, SpriteFrame::create(texture, layout));
    }
    return frames;
}
}  // namespace

void SpriteFrameCache::addSheet(const std::string& plistFile) {
    const std::string path = Files::fullPath(plistFile);
    if (cache().sheets.count(path)) return;
    if (path.empty()) return Log::writeOnce("Warning: can't read %s", plistFile.c_str());

    const Value::Map plist = Plist::readMap(path);
    Texture* texture = plist.empty() ? nullptr : TextureCache::load(getTextureFile(path, plist));
    if (!texture) return;
    Frames& frames = cache().sheets[path] = readFrames(find(plist, "frames").asMap(), texture);
    for (const auto& [name, frame] : frames) cache().frames.set(name, frame);
}

void SpriteFrameCache::removeSheet(const std::string& plistFile) {
    const std::string path = Files::fullPath(plistFile);
    const auto sheet = cache().sheets.find(path.empty() ? plistFile : path);
    if (sheet == cache().sheets.end()) return;
    for (const auto& [name, frame] : sheet->second) {
        if (getFrame(name) == frame) cache().frames.remove(name);       // another sheet may have replaced it
    }
    cache().sheets.erase(sheet);
}

SpriteFrame* SpriteFrameCache::getFrame(const std::string& name) { return cache().frames.at(name); }

}  // namespace engine
