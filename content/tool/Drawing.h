#pragma once

#include <map>
#include <string>

#include "content/tool/Texts.h"

namespace content {

// Turns lines such as
//     panel(color=#ffcc55) heart@20,10,60,60 text(OK, color=#ffffff)
// into SVG, with the drawings of one folder and the fonts of another. A line lists layers, from the lowest to the
// highest. A layer fills the whole frame, or the rectangle "@x,y,width,height" from the frame's top left corner.
// "@border" leaves a border of that width free.
class Drawings {
public:
    // `texts` has the words of layers such as text(@Common.OK).
    Drawings(const std::string& drawingFolder, std::string fontFolder, Texts texts);

    // Returns the SVG text of a frame of `width` by `height` units, with `scale` pixels to a unit. With width 0 the
    // frame is as wide as its first text.
    std::string makeSvg(const std::string& layers, double width, double height, double scale,
                        const std::string& language = "En") const;

private:
    struct Layer;

    std::string drawLayer(const Layer& layer, int number, const std::string& language) const;
    std::string drawText(const Layer& layer, const std::string& language, double* width) const;

    std::map<std::string, std::string> templates;       // the text of each SVG file by the drawing's name
    std::string fontFolder;
    Texts texts;
};

}  // namespace content
