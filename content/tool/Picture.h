#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace content {

// Pixels as red, green, blue, alpha (straight), rows from the top.
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;

    Picture() = default;
    Picture(int width, int height) : width(width), height(height), pixels(static_cast<size_t>(width) * height * 4) {}
};

struct Box {
    int x = 0, y = 0, width = 0, height = 0;
};

// Renders SVG text whose width and height are given in pixels. Throws std::runtime_error when it is broken.
Picture renderSvg(const std::string& svg);

// Makes the picture transparent outside its rounded corners. The radius is in pixels.
void roundCorners(Picture& picture, double radius);

// Turns an opaque picture into a drawing in crayons on white paper.
void drawWithCrayons(Picture& picture);

// What remains without the transparent border; at least one pixel.
Box findContent(const Picture& picture);

void copyInto(Picture& target, int x, int y, const Picture& source, const Box& part);

// The ending of the name decides: ".pvr.ccz" is a packed texture, ".webp" is lossless unless `lossy` is true, everything
// else is PNG.
void savePicture(const Picture& picture, const std::string& path, bool lossy = false);

}  // namespace content
