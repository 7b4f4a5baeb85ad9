#include "engine/text/GlyphAtlas.h"

#include <algorithm>
#include <bit>

namespace engine {

namespace {
constexpr int kWidth = 256, kFirstHeight = 64, kMaxSide = 2048;
constexpr int kGap = 1;                         // free pixels, so that neighbours don't show at a scaled letter's edge

// The smallest power of two that is as large as `length`, and as `least`, which is one itself.
int fit(int length, int least) { return std::max(least, static_cast<int>(std::bit_ceil(static_cast<unsigned>(length)))); }
}  // namespace

GlyphAtlas::Position GlyphAtlas::add(int width, int height, const uint8_t* rgba) {
    if (std::max(width, height) + 2 * kGap > kMaxSide) return {};
    makeRoom(width, height);
    pages.back()->update(penX, penY, width, height, rgba);
    const Position position{static_cast<int>(pages.size()) - 1, penX, penY};
    penX += width + kGap;
    rowHeight = std::max(rowHeight, height + kGap);
    return position;
}

void GlyphAtlas::clear() {
    pages.clear();
    ++revision;
}

void GlyphAtlas::makeRoom(int width, int height) {
    const Texture* last = pages.empty() ? nullptr : pages.back();
    if (last && penX + width + kGap > last->getPixelWidth()) {
        penX = kGap;
        penY += rowHeight;
        rowHeight = 0;
    }
    const int bottom = penY + height + kGap;
    if (last && width + 2 * kGap <= last->getPixelWidth() && bottom <= kMaxSide) {
        if (bottom <= last->getPixelHeight()) return;
        pages.back() = last->createHigher(fit(bottom, kFirstHeight));
        ++revision;
        return;
    }
    pages.push_back(Texture::create(fit(width + 2 * kGap, kWidth), fit(height + 2 * kGap, kFirstHeight)));
    penX = penY = kGap;
    rowHeight = 0;
}

}  // namespace engine
