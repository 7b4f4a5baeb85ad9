#pragma once

#include <map>
#include <string>

#include "content/tool/Texts.h"

namespace content {

// The drawings of a folder and the fonts: turns lines such as
//     panel(color=#ffcc55) heart@20,10,60,60 text(OK, color=#ffffff)
// into SVG. Layers lie on one another in the order of the line. "@x,y,width,height" or "@border" gives a layer its place,
// in the units of the frame, from the top left.
class Drawings {
public:
    // `texts` has the words of layers such as text(@Common.OK).
    Drawings(const std::string& drawingFolder, std::string fontFolder, Texts texts);

    // The picture of one frame, `width` by `height` units, in pixels of `scale`. Width 0: as wide as its first text.
    std::string makeSvg(const std::string& layers, double width, double height, double scale,
                        const std::string& language = "En") const;

private:
    struct Layer;

    std::string drawLayer(const Layer& layer, int number, const std::string& language) const;
    std::string drawText(const Layer& layer, const std::string& language, double* width) const;

    std::map<std::string, std::string> templates;       // file text by name
    std::string fontFolder;
    Texts texts;
};

}  // namespace content
