#include "content/tool/Pictures.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "content/tool/Expression.h"
#include "content/tool/Picture.h"
#include "content/tool/Resolution.h"
#include "content/tool/RoomPictures.h"
#include "content/tool/Sheet.h"

namespace content {

namespace {
// Raise this number when the program makes other files from the same SVG text: otherwise they aren't made anew.
constexpr const char* kVersion = "pictures 2";

void addFrames(PictureFile& file, const std::string& line) {
    std::stringstream words(line);
    std::string name, width, height, layers;
    words >> name >> width >> height;
    std::getline(words >> std::ws, layers);
    if (layers.empty()) throw std::runtime_error("a frame has a name, width, height and a drawing");
    const Pattern pattern(name);
    for (const Pattern::Item& item : pattern.items) {
        PictureFile::Frame frame;
        frame.name = pattern.name(item);
        frame.layers = pattern.use(layers, item);
        frame.width = width == "auto" ? 0 : std::stod(evaluate(width, {}));
        frame.height = std::stod(evaluate(height, {}));
        if (frame.layers.find("(@") == std::string::npos) {
            file.frames.push_back(frame);
            continue;
        }
        // A frame with a text of the game exists once in each language: "title-De.png".
        for (const std::string language : kLanguages) {
            file.frames.push_back(frame);
            file.frames.back().language = language;
            file.frames.back().name.insert(frame.name.rfind('.'), "-" + language);
        }
    }
}

std::string formatPair(double first, double second) { return "{" + formatNumber(first) + "," + formatNumber(second) + "}"; }

std::string writeFrames(const PictureFile& file, const Sheet& sheet) {
    std::string plist = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n<plist version=\"1.0\">\n<dict>\n<key>frames</key>\n<dict>\n";
    for (size_t i = 0; i < sheet.pictures.size(); ++i) {
        const Picture& picture = sheet.pictures[i];
        const Box& place = sheet.places[i];
        const Box& part = sheet.contents[i];
        plist += "<key>" + file.frames[i].name + "</key><dict><key>frame</key><string>{" + formatPair(place.x, place.y) + ","
            + formatPair(place.width, place.height) + "}</string><key>offset</key><string>"
            + formatPair(part.x + part.width / 2.0 - picture.width / 2.0, picture.height / 2.0 - part.y - part.height / 2.0)
            + "</string><key>rotated</key><false/><key>sourceSize</key><string>"
            + formatPair(picture.width, picture.height) + "</string></dict>\n";
    }
    return plist + "</dict>\n<key>metadata</key><dict><key>textureFileName</key><string>"
        + std::filesystem::path(file.texture).filename().string() + "</string></dict>\n</dict>\n</plist>\n";
}

// Draws the picture with crayons into the middle of the paper.
void addDrawing(Picture& paper, Picture& picture) {
    drawWithCrayons(picture);
    copyInto(paper, (paper.width - picture.width) / 2, (paper.height - picture.height) / 2, picture,
             {0, 0, picture.width, picture.height});
}

void buildFile(const PictureFile& file, const Resolution& resolution, const Drawings& drawings, Output& output) {
    std::vector<std::string> drawn;
    std::string source = std::string(kVersion) + file.texture;
    for (const PictureFile::Frame& frame : file.frames) {
        try {
            drawn.push_back(drawings.makeSvg(frame.layers, frame.width, frame.height, resolution.scale, frame.language));
        } catch (const std::exception& error) {
            throw std::runtime_error(frame.name + ": " + error.what());
        }
        source += frame.name + drawn.back();
    }

    const std::string folder = std::string(resolution.folder) + "/";
    const bool isSheet = !file.texture.empty();
    const std::vector<std::string> files = isSheet
        ? std::vector{folder + file.name + ".plist", folder + file.texture} : std::vector{folder + file.name};
    output.makeIfChanged(files, source, [&] {
        std::vector<Picture> pictures;
        for (size_t i = 0; i < drawn.size(); ++i) {
            pictures.push_back(renderSvg(drawn[i]));
            if (file.frames[i].radius > 0) roundCorners(pictures.back(), file.frames[i].radius * resolution.scale);
        }
        if (!isSheet) {
            const bool hasDrawing = pictures.size() > 1;
            if (hasDrawing) addDrawing(pictures[0], pictures[1]);
            savePicture(pictures[0], output.getPath(files[0]), hasDrawing);     // the strokes would make a large lossless file
            return;
        }
        const Sheet sheet(std::move(pictures));
        savePicture(sheet.draw(), output.getPath(files[1]));
        std::ofstream(output.getPath(files[0])) << writeFrames(file, sheet);
    });
}
}  // namespace

std::vector<PictureFile> readPictureList(const std::string& path) {
    std::vector<PictureFile> files;
    std::ifstream lines(path);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
        ++number;
        if (line.find_first_not_of(" \t") == std::string::npos || line[0] == '#') continue;
        try {
            std::stringstream words(line);
            std::string kind, name, format;
            words >> kind >> name;
            if (line[0] == ' ') {
                if (files.empty() || files.back().texture.empty()) throw std::runtime_error("a frame stands below its sheet");
                addFrames(files.back(), line);
            } else if (kind == "sheet" || kind == "room-sheet") {
                words >> format;
                files.push_back({name, name + "." + format, {}, kind == "room-sheet"});
            } else if (kind == "picture" || kind == "room-picture") {
                PictureFile all;
                addFrames(all, line.substr(kind.size()));
                for (const auto& frame : all.frames) files.push_back({frame.name, "", {frame}, kind == "room-picture"});
            } else {
                throw std::runtime_error("a line begins with sheet, picture, room-sheet, room-picture or a blank");
            }
        } catch (const std::exception& error) {
            throw std::runtime_error(path + ":" + std::to_string(number) + ": " + error.what());
        }
    }
    return files;
}

void addPictures(const std::string& source, const Drawings& drawings, Output& output) {
    std::vector<std::filesystem::path> lists;
    for (const auto& entry : std::filesystem::directory_iterator(source + "/pictures")) lists.push_back(entry.path());
    std::sort(lists.begin(), lists.end());
    const auto addFiles = [&](const std::string& list, const std::vector<PictureFile>& files) {
        for (const PictureFile& file : files) {
            const auto add = [&](const Resolution& resolution) {
                output.add(list + ": " + file.name, [&drawings, &output, file, resolution] {
                    buildFile(file, resolution, drawings, output);
                });
            };
            if (file.roomArt) add(kRoomResolution);
            else for (const Resolution& resolution : kResolutions) add(resolution);
        }
    };
    for (const auto& list : lists) addFiles(list.filename(), readPictureList(list));
    addFiles("rooms.json", readRoomPictures(source));
}

}  // namespace content
