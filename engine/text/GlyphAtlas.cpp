#include "engine/text/GlyphAtlas.h"

#include <algorithm>

namespace engine {

namespace {
constexpr int kFirstSide = 256, kLastSide = 2048;
constexpr int kGap = 1;                         // so that neighbours don't show at a scaled letter's edge
}  // namespace

GlyphAtlas::Place GlyphAtlas::add(int width, int height, const uint8_t* rgba) {
    if (std::max(width, height) + 2 * kGap > kLastSide) return {};
    if (!findRoom(width, height)) {
        // A full page makes room for one twice as large; the largest stays with those who use it.
        if (page && side < kLastSide) ++revision;
        do side = std::clamp(side * 2, kFirstSide, kLastSide); while (std::max(width, height) + 2 * kGap > side);
        page = Texture::create(side, side);
        penX = penY = kGap;
        rowHeight = 0;
    }
    page->update(penX, penY, width, height, rgba);
    const Place place{page, penX, penY};
    penX += width + kGap;
    rowHeight = std::max(rowHeight, height + kGap);
    return place;
}

void GlyphAtlas::clear() {
    page = nullptr;
    side = 0;
    ++revision;
}

bool GlyphAtlas::findRoom(int width, int height) {
    if (!page) return false;
    if (penX + width + kGap > side) {
        penX = kGap;
        penY += rowHeight;
        rowHeight = 0;
    }
    return penX + width + kGap <= side && penY + height + kGap <= side;
}

}  // namespace engine
