#include "engine/text/FreeTypeFont.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/base/Vector.h"
#include "engine/platform/Files.h"
#include "engine/platform/Window.h"

namespace engine {

namespace {
// How many fonts are kept that no label uses. The next screen may need them again.
constexpr int kUnusedFonts = 16;

// All fonts, the most recently used at the end. Never destroyed, since textures can't be deleted after the GL context.
Vector<FreeTypeFont*>& fonts() {
    static auto& shared = *new Vector<FreeTypeFont*>;
    return shared;
}

// Finds a font's full path. Every new label asks for it, so paths are remembered until the asset folders change.
std::string findFile(const std::string& name) {
    static std::map<std::string, std::string> found;
    static int folderChanges = 0;
    if (folderChanges != Files::countFolderChanges()) {
        folderChanges = Files::countFolderChanges();
        found.clear();
    }
    std::string& path = found[name];
    if (path.empty()) path = Files::fullPath(name);
    return path;
}

void dropUnused() {
    int unused = 0;
    for (int i = fonts().size() - 1; i >= 0; --i) {
        if (fonts().at(i)->getUseCount() == 1 && ++unused > kUnusedFonts) fonts().removeAt(i);
    }
}
}  // namespace

FreeTypeFont* FreeTypeFont::get(const FontConfig& wanted) {
    FontConfig config = wanted;
    config.file = findFile(wanted.file);
    config.size = std::isfinite(wanted.size) ? std::max(wanted.size, 0.0f) : 0;
    config.outlineWidth = std::max(wanted.outlineWidth, 0);

    for (FreeTypeFont* font : fonts()) {
        if (font->config != config) continue;
        const RefPtr<FreeTypeFont> kept = font;
        fonts().remove(font);
        fonts().add(font);
        return font;
    }
    FontFile* file = FontFile::open(wanted.file);
    if (!file) return nullptr;
    const auto font = RefPtr<FreeTypeFont>::adopt(new FreeTypeFont(config, file));
    fonts().add(font);
    dropUnused();
    return font;
}

std::optional<GlyphMetrics> FreeTypeFont::find(char32_t letter) {
    std::optional<GlyphMetrics> metrics = file->find(letter);
    if (!metrics) return metrics;
    metrics->advance *= config.size;
    metrics->box.origin *= config.size;
    metrics->box.size = {metrics->box.size.width * config.size, metrics->box.size.height * config.size};
    return metrics;
}

GlyphPicture FreeTypeFont::getPicture(char32_t letter) {
    getRevision();                                  // forgets all letters when the window's scale has changed
    auto found = letters.find(letter);
    if (found == letters.end()) found = letters.emplace(letter, draw(letter)).first;
    const Letter& drawn = found->second;
    if (drawn.atlasPosition.page < 0) return {};

    Texture* page = atlas.getPage(drawn.atlasPosition.page);
    const Vec2 pageSize(page->getPixelWidth(), page->getPixelHeight());
    const Vec2 corner(drawn.atlasPosition.x, drawn.atlasPosition.y);
    return {page, drawn.box, corner / pageSize, (corner + drawn.pixels) / pageSize};
}

FreeTypeFont::Letter FreeTypeFont::draw(char32_t letter) {
    const FontFile::Bitmap bitmap = file->draw(letter, config.size * pixelsPerPoint, config.outlineWidth * pixelsPerPoint);
    if (bitmap.width == 0) return {};
    const Vec2 size(bitmap.width, bitmap.height), bottomLeft(bitmap.left, bitmap.top - bitmap.height);
    return {atlas.add(bitmap.width, bitmap.height, bitmap.pixels.data()), size,
            {bottomLeft / pixelsPerPoint, {size.x / pixelsPerPoint, size.y / pixelsPerPoint}}};
}

int FreeTypeFont::getRevision() {
    const Window* window = Window::getCurrent();
    const float scale = window && window->getScaleX() > 0 ? window->getScaleX() : 1;
    if (scale != pixelsPerPoint) {
        pixelsPerPoint = scale;
        letters.clear();
        atlas.clear();
    }
    return atlas.getRevision();
}

}  // namespace engine
