#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "engine/render/Texture.h"

namespace engine {

// The corners of a rectangle, counter-clockwise from the bottom left one.
inline std::array<Vec2, 4> getCorners(const Vec2& low, const Vec2& high) {
    return {low, Vec2(high.x, low.y), high, Vec2(low.x, high.y)};
}

// A picture in an atlas. It may be trimmed, that is stored without its transparent border.
struct AtlasRegion {
    RefPtr<Texture> texture;                // null: the page's file is missing, and nothing shows
    std::array<Vec2, 4> texCoords;          // of the trimmed picture, counter-clockwise from its bottom left corner
    Vec2 low, high{1, 1};                   // where the trimmed picture lies in the whole one, 0 to 1
};

// The pictures of a skeleton. A text file names the textures (pages) and says where in them each picture (region) is.
struct SkeletonAtlas {
    Vector<Texture*> pages;                 // only pages whose files exist
    std::map<std::string, AtlasRegion> regions;

    // Empty for a text without pictures. The page files are looked for in the folder.
    static SkeletonAtlas read(const std::string& text, const std::string& folder);
};

}  // namespace engine
