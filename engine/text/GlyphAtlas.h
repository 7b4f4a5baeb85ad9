#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// Packs pictures of letters into textures (pages), row by row. The last page starts small and grows with its content.
class GlyphAtlas {
public:
    struct Position {
        int page = -1;                          // -1: larger than any page
        int x = 0, y = 0;
    };
    Position add(int width, int height, const uint8_t* rgba);

    Texture* getPage(int number) const { return pages[number]; }

    // A number that changes when a page has been replaced. Pages that were returned before can still be drawn.
    int getRevision() const { return revision; }
    void clear();

private:
    void makeRoom(int width, int height);

    std::vector<RefPtr<Texture>> pages;
    int penX = 0, penY = 0, rowHeight = 0;      // where the next picture goes in the last page
    int revision = 0;
};

}  // namespace engine
