#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/render/Texture.h"

namespace engine {

// Packs small pictures into textures, row by row. It starts small and grows; then the pictures come in anew.
class GlyphAtlas {
public:
    struct Place {
        RefPtr<Texture> page;                   // null: larger than any page
        int x = 0, y = 0;
    };
    Place add(int width, int height, const uint8_t* rgba);

    // Changes when the places given so far are out of date, though still drawable.
    int getRevision() const { return revision; }
    void clear();

private:
    bool findRoom(int width, int height);

    RefPtr<Texture> page;
    int side = 0;                               // of the present page, in pixels
    int penX = 0, penY = 0, rowHeight = 0;
    int revision = 0;
};

}  // namespace engine
