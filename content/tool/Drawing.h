#pragma once

#include <map>
#include <string>

namespace content {

// The drawings of a folder and the fonts: turns lines such as
//     panel(color=#ffcc55) heart@20,10,60,60 text(OK, color=#ffffff)
// into SVG. Layers lie on one another in the order of the line. "@x,y,width,height" or "@border" gives a layer its place,
// in the units of the frame, from the top left.
class Drawings {
public:
    Drawings(std::string drawingFolder, std::string fontFolder);

    // The picture of one frame, `width` by `height` units, in pixels of `scale`. Width 0: as wide as its first text.
    std::string makeSvg(const std::string& layers, double width, double height, double scale) const;

private:
    struct Layer;

    std::string drawLayer(const Layer& layer, int number) const;
    std::string drawText(const Layer& layer, double* width) const;

    std::map<std::string, std::string> templates;       // file text by name
    std::string fontFolder;
};

}  // namespace content
