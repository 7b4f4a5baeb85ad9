#include "content/tool/RoomPictures.h"

#include <algorithm>
#include <cctype>
#include <cstdio>
#include <iterator>
#include <sstream>
#include <stdexcept>
#include <utility>

#include "content/tool/Expression.h"
#include "content/tool/packs/Records.h"
#include "content/tool/packs/Sources.h"
#include "engine/base/AutoreleasePool.h"

using namespace lumaro2d;

namespace content {

namespace {
constexpr double kWidth = 3900, kHeight = 2160, kFloor = 960;       // size of every room
constexpr double kIconWidth = 330, kIconHeight = 250;
constexpr double kThumbWidth = 1959, kThumbHeight = 1180, kThumbRadius = 96;
constexpr const char* kThumbFrame = "frame(color=#ffffff,line=20,radius=86)@-1 frame(color=#b9743a,line=6,radius=75)@19";
// The drawing of the furnished room, the paper that it is on, and the colours of its furniture.
constexpr double kDrawingWidth = 2430, kDrawingHeight = 1315, kPaperWidth = 2800, kPaperHeight = 1660;
constexpr const char* kPaper = "paper@75 "
    "tape(color=#ffc93c,turn=-38)@4,4,260,260 tape(color=#43b7f5,turn=38)@2536,4,260,260 "
    "tape(color=#5cc946,turn=38)@4,1396,260,260 tape(color=#f2635f,turn=-38)@2536,1396,260,260";
constexpr const char* kCrayons[] = {
    "(main=#f2535a,second=#ffb52e,wood=#d9924a)", "(main=#38aef0,second=#55c24a,wood=#d9924a)",
    "(main=#ffb52e,second=#a466e0,wood=#d9924a)", "(main=#55c24a,second=#ff8436,wood=#d9924a)",
    "(main=#a466e0,second=#f2535a,wood=#d9924a)", "(main=#ff8436,second=#38aef0,wood=#d9924a)"};
constexpr double kWall = kHeight - kFloor;                          // height of the wall above the floor
constexpr int kStyles = 3;

// A rectangle in the room, from its top left corner.
struct Rect {
    double x = 0, y = 0, width = 0, height = 0;
};

// The part of the room that a picture shows: the position of its top left corner, and its scale.
struct View {
    double x = 0, y = 0, scale = 1;
};

std::string put(const std::string& drawing, const Rect& at, const View& view = {}) {
    const auto number = [&](double value) { return formatNumber(value * view.scale); };
    return drawing + "@" + number(at.x - view.x) + "," + number(at.y - view.y) + "," + number(at.width) + ","
        + number(at.height) + " ";
}

PictureFile makeFile(const std::string& name, const std::string& layers, double width, double height) {
    return {name, "", {{name, layers, "En", width, height}}, true};
}

struct Furniture {
    std::string drawing;                                // "sofa"
    Rect at;
    int order = 0;                                      // furniture with a higher order is drawn later
    bool isPicture = false;                             // a floor or wallpaper: each is a file, not a frame of a sheet
    bool hasOld = false;                                // a shabby style 0 stands there until the player buys another
};

class Room {
public:
    Room(const LMDictionary* room, const LMDictionary* items) : id(room->tryToGetIntValue("ID")) {
        eachText(needArray(room, "Colors"), [&](const std::string& colors) {
            std::istringstream words(colors);
            std::string main, second, wood;
            words >> main >> second >> wood;
            styleColors.push_back("(main=" + main + ",second=" + second + ",wood=" + wood + ")");
        });
        if (styleColors.size() != kStyles) throw std::runtime_error("a room has colours for each of its three styles");
        wall = readText(room, "Wall");
        patterns = kStyles * (room->tryToGetIntValue("Patterns", 1) - 1);
        std::istringstream parts(readText(room, "Walls"));
        for (std::string part; parts >> part;) addDecoration(part);
        eachDictionary(needArray(room, "Slots"), [&](const LMDictionary* slot) { addSlot(slot, items); });
    }

    void addPictures(std::vector<PictureFile>& files) const {
        const std::string name = std::to_string(id), folder = "Story/Room" + name + "/";
        files.push_back(makeFile(folder + "0_0_1.webp", drawShell(0, {}), kWidth, kHeight));
        for (int slot = 1; slot <= static_cast<int>(slots.size()); ++slot) {
            addFurniture(files, folder, slot);
            addIcons(files, folder, slot);
        }

        // Rooms that are neighbours in the list of rooms are shown in different styles.
        constexpr double kShown = 2800, kTop = 330;
        const int style = 1 + (id - 1) % kStyles;
        const View thumb{(kWidth - kShown) / 2, kTop, kThumbWidth / kShown};
        files.push_back(makeFile("AlertLayer/Build/RoomThumb/" + name + ".webp",
                                 drawRoom(style, thumb) + kThumbFrame,
                                 kThumbWidth, kThumbHeight));
        files.back().frames[0].radius = kThumbRadius;

        // The drawing shows what a window of 16:9 shows of the room.
        constexpr double kSeen = 2880;
        const View drawing{(kWidth - kSeen) / 2, 232, kDrawingWidth / kSeen};
        files.push_back(makeFile("AlertLayer/Build/RoomSketch/roomsketch_" + name + ".webp", kPaper, kPaperWidth, kPaperHeight));
        files.back().frames.push_back({"", drawRoom(style, drawing, true) + "bunting@0,-4,2430,202", "En", kDrawingWidth,
                                       kDrawingHeight});
    }

private:
    // Reads a fixed decoration such as "porthole@860,430,560,560". One whose name ends in a style, such as
    // "painting_1", gets the room's colours of that style.
    void addDecoration(const std::string& text) {
        Rect at;
        const size_t sign = text.find('@');
        if (sign == text.npos || sign == 0 ||
            std::sscanf(text.c_str() + sign, "@%lf,%lf,%lf,%lf", &at.x, &at.y, &at.width, &at.height) != 4) {
            throw std::runtime_error("no part of a wall: " + text);
        }
        const bool hasStyle = sign > 2 && text[sign - 2] == '_' && text[sign - 1] >= '1' && text[sign - 1] <= '0' + kStyles;
        decorations.emplace_back(text.substr(0, sign) + (hasStyle ? styleColors.at(text[sign - 1] - '1') : ""), at);
    }

    void addSlot(const LMDictionary* slot, const LMDictionary* items) {
        const std::string name = readText(slot, "Item");
        const auto* item = needDictionary(items, name);
        int x = 0, y = 0;
        if (std::sscanf(readText(slot->contains("At") ? slot : item, "At").c_str(), "%d,%d", &x, &y) != 2) {
            throw std::runtime_error("no place for " + name);
        }
        const double width = item->tryToGetIntValue("Width"), height = item->tryToGetIntValue("Height");
        Furniture furniture;
        furniture.drawing = name;
        furniture.drawing[0] = static_cast<char>(std::tolower(name[0]));
        furniture.at = {x - width / 2, kHeight - y - height, width, height};
        furniture.order = item->tryToGetIntValue("ZOrder", 10 + (1000 - y) / 20);
        furniture.isPicture = item->tryToGetBoolValue("Picture");
        furniture.hasOld = slot->tryToGetBoolValue("Old");
        slots.push_back(furniture);
    }

    std::string getDrawing(const Furniture& furniture, int style) const {
        const int number = style + (furniture.isPicture ? patterns : 0);
        return furniture.drawing + "_" + std::to_string(number) + styleColors[style - 1];
    }

    // The layers of all fixed decorations that reach into the view.
    std::string drawDecorations(const View& view) const {
        std::string layers;
        for (const auto& [drawing, at] : decorations) {
            if (at.y + at.height > view.y) layers += put(drawing, at, view);
        }
        return layers;
    }

    // The layers of the shabby style 0: style 1 in faded colours, with a patch and a cobweb.
    static std::string drawOld(const Furniture& furniture) {
        const double width = furniture.at.width, height = furniture.at.height, size = std::min(width, height);
        return furniture.drawing + "_1(main=#b3a698,second=#ddd2c0,wood=#94826e) " +
            put("patch", {width * 0.62, height * 0.4, size * 0.22, size * 0.22}) +
            put("cobweb", {width * 0.08, height * 0.1, size * 0.45, size * 0.45});
    }

    // The room without furniture, in a style; style 0 is the room before the player changes it. The wall is drawn after
    // the floor and covers any part of the floor's drawing that reaches above the edge.
    std::string drawShell(int style, const View& view) const {
        const auto withStyle = [&](const char* drawing) {
            return drawing + (style ? std::to_string(style + patterns) + styleColors[style - 1] : "0");
        };
        return put(withStyle("floor_"), {0, kWall, kWidth, kFloor}, view) +
            put(wall.empty() ? withStyle("wallpaper_") : wall, {0, 0, kWidth, kWall}, view) + drawDecorations(view);
    }

    // With crayons, each piece of furniture gets a colour of its own instead of the style's.
    std::string drawRoom(int style, const View& view, bool withCrayons = false) const {
        std::vector<const Furniture*> sorted;
        for (const Furniture& slot : slots) {
            if (!slot.isPicture) sorted.push_back(&slot);
        }
        std::stable_sort(sorted.begin(), sorted.end(), [](const auto* a, const auto* b) { return a->order < b->order; });
        std::string layers = drawShell(style, view);
        size_t crayon = id;
        for (const Furniture* slot : sorted) {
            const std::string colors = withCrayons ? kCrayons[++crayon % std::size(kCrayons)] : styleColors[style - 1];
            layers += put(slot->drawing + "_" + std::to_string(style) + colors, slot->at, view);
        }
        return layers;
    }

    void addFurniture(std::vector<PictureFile>& files, const std::string& folder, int number) const {
        const Furniture& slot = slots[number - 1];
        const std::string pack = "ItemPack" + std::to_string(number);
        PictureFile sheet{folder + pack, folder + pack + ".webp", {}, false};
        for (int style = slot.hasOld ? 0 : 1; style <= kStyles; ++style) {
            const std::string name = std::to_string(number) + "_" + std::to_string(style) + "_1";
            std::string layers = style ? getDrawing(slot, style) : drawOld(slot);
            if (!slot.isPicture) {
                sheet.frames.push_back({pack + "/" + name + ".png", layers, "En", slot.at.width, slot.at.height});
                continue;
            }
            layers += " " + drawDecorations({0, slot.at.y});    // decorations stay in front of a new wallpaper
            files.push_back(makeFile(folder + name + ".webp", layers, slot.at.width, slot.at.height));
        }
        if (!sheet.frames.empty()) files.push_back(sheet);
    }

    // An icon shows the whole piece, or the middle of a wall or floor.
    void addIcons(std::vector<PictureFile>& files, const std::string& folder, int number) const {
        const Furniture& slot = slots[number - 1];
        const std::string pack = "AvatarPack" + std::to_string(number);
        PictureFile sheet{folder + pack, folder + pack + ".webp", {}, true};
        const double part = kIconHeight / slot.at.height, width = slot.at.width * part;
        const Rect middle{(kIconWidth - width) / 2, 0, width, kIconHeight};
        const Rect whole{12, 8, kIconWidth - 24, kIconHeight - 16};
        for (int style = 1; style <= kStyles; ++style) {
            const std::string name = "/avatar_" + std::to_string(number) + "_" + std::to_string(style) + ".png";
            sheet.frames.push_back({pack + name, put(getDrawing(slot, style), slot.isPicture ? middle : whole), "En",
                                    kIconWidth, kIconHeight});
        }
        files.push_back(sheet);
    }

    int id;
    std::vector<std::string> styleColors;               // the colours of each style, as arguments for drawings
    std::string wall;                                   // drawing of the wall in rooms without wallpapers, else empty
    int patterns = 0;                                   // added to the style in names of floors and wallpapers
    std::vector<std::pair<std::string, Rect>> decorations;  // players can't change them
    std::vector<Furniture> slots;
};
}  // namespace

std::vector<PictureFile> readRoomPictures(const std::string& source) {
    const engine::AutoreleasePool pool;
    const auto* rooms = Sources(source).readDictionary("config/rooms.json");
    std::vector<PictureFile> files;
    eachDictionary(needArray(rooms, "Rooms"), [&](const LMDictionary* room) {
        Room(room, needDictionary(rooms, "Items")).addPictures(files);
    });
    return files;
}

}  // namespace content
