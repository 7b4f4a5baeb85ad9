#pragma once

namespace content {

// The folders of pictures that the game searches, and how many pixels one unit of the layouts has in each:
// layouts are drawn 1,620 units high.
struct Resolution {
    const char* folder;
    double scale;
};

inline constexpr Resolution kResolutions[] = {{"1080P", 2.0 / 3}, {"720P", 4.0 / 9}};
inline constexpr Resolution kRoomResolution = {"720P-R", 4.0 / 9};

}  // namespace content
