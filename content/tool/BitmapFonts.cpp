#include "content/tool/BitmapFonts.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "content/tool/Expression.h"
#include "content/tool/Picture.h"
#include "content/tool/Resolution.h"
#include "content/tool/Sheet.h"

namespace content {

namespace {
struct BitmapFont {
    std::string name;                       // "BMFont/StorePriceFont.fnt"
    double capitals = 0;                    // height of the capitals with their outline, in layout units
    std::string look;                       // arguments for the layer `text`: "color=#ffffff,outline=#209900,line=7"
    std::vector<unsigned> letters;
};

std::vector<unsigned> readLetters(std::stringstream& ranges) {
    std::vector<unsigned> letters;
    for (std::string range; ranges >> range;) {
        const size_t dash = range.find('-');
        const unsigned first = std::stoul(range, nullptr, 16);
        const unsigned last = dash == std::string::npos ? first : std::stoul(range.substr(dash + 1), nullptr, 16);
        for (unsigned letter = first; letter <= last; ++letter) letters.push_back(letter);
    }
    return letters;
}

std::vector<BitmapFont> readList(const std::string& path) {
    std::vector<BitmapFont> fonts;
    std::vector<unsigned> letters;
    std::ifstream lines(path);
    for (std::string line; std::getline(lines, line);) {
        if (line.find_first_not_of(" \t") == std::string::npos || line[0] == '#') continue;
        std::stringstream words(line);
        std::string kind;
        words >> kind;
        if (kind == "letters") {
            letters = readLetters(words);
        } else if (kind == "font") {
            BitmapFont& font = fonts.emplace_back();
            words >> font.name >> font.capitals >> font.look;
            font.letters = letters;
        } else {
            throw std::runtime_error(path + ": a line begins with letters or font");
        }
    }
    return fonts;
}

double getOutline(const std::string& look) {
    const size_t at = look.find(",line=");
    return at == std::string::npos ? 0 : std::stod(look.substr(at + 6));
}

// Makes the files of a font in one resolution. The pictures of all letters are equally high, with room for accents
// above the capitals and for descenders below them.
void buildFont(const BitmapFont& font, const Resolution& resolution, const Drawings& drawings, Output& output) {
    const double above = std::round(font.capitals * 0.3), height = above + std::round(font.capitals * 1.4);
    const std::string place = "@0," + formatNumber(above) + ",0," + formatNumber(font.capitals);
    std::vector<std::string> drawn;
    std::string source = "bitmap font 1 " + font.name;
    for (const unsigned letter : font.letters) {
        std::stringstream layer;
        layer << "text(u+" << std::hex << letter << "," << font.look << ")" << place;
        drawn.push_back(drawings.makeSvg(layer.str(), 0, height, resolution.scale));
        source += std::to_string(letter) + drawn.back();
    }

    const std::string file = std::string(resolution.folder) + "/" + font.name;
    const std::string texture = file.substr(0, file.rfind('.')) + ".webp";
    output.makeIfChanged({file, texture}, source, [&] {
        std::vector<Picture> pictures;
        for (const std::string& svg : drawn) pictures.push_back(renderSvg(svg));
        const Sheet sheet(std::move(pictures));
        savePicture(sheet.draw(), output.getPath(texture));

        const double outline = getOutline(font.look) * resolution.scale;
        std::ofstream fnt(output.getPath(file));
        fnt << "info size=" << std::lround(font.capitals * resolution.scale) << "\ncommon lineHeight="
            << std::lround(height * resolution.scale) << " base="
            << std::lround((above + font.capitals) * resolution.scale - outline) << " pages=1\npage id=0 file=\""
            << std::filesystem::path(texture).filename().string() << "\"\n";
        for (size_t i = 0; i < font.letters.size(); ++i) {
            const Box &part = sheet.contents[i], &at = sheet.places[i];
            fnt << "char id=" << font.letters[i] << " x=" << at.x << " y=" << at.y << " width=" << at.width
                << " height=" << at.height << " xoffset=" << formatNumber(part.x - outline) << " yoffset=" << part.y
                << " xadvance=" << formatNumber(sheet.pictures[i].width - 2 * outline) << " page=0\n";
        }
    });
}
}  // namespace

void addBitmapFonts(const std::string& source, const Drawings& drawings, Output& output) {
    for (const BitmapFont& font : readList(source + "/bitmap-fonts.txt")) {
        for (const Resolution& resolution : kResolutions) {
            output.add(font.name, [&drawings, &output, font, resolution] {
                buildFont(font, resolution, drawings, output);
            });
        }
    }
}

}  // namespace content
