#pragma once

#include <string>

namespace engine {

// The font that a label draws with.
struct FontConfig {
    std::string file;
    float size = 0;                 // design points
    int outlineWidth = 0;           // design points
    bool operator==(const FontConfig&) const = default;
};

}  // namespace engine
