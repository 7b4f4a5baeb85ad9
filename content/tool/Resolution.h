#pragma once

namespace content {

// A folder in which the game searches for pictures, and how many pixels a layout unit has there. The window is 1,620
// layout units high.
struct Resolution {
    const char* folder;
    double scale;
};

inline constexpr Resolution kResolutions[] = {{"1080P", 2.0 / 3}, {"720P", 4.0 / 9}};
inline constexpr Resolution kRoomResolution = {"720P-R", 4.0 / 9};

}  // namespace content
