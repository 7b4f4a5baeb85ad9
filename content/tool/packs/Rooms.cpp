#include "content/tool/packs/Rooms.h"

#include <cstdio>
#include <map>
#include <utility>

#include "content/tool/packs/Prizes.h"
#include "content/tool/packs/Records.h"
#include "content/tool/packs/Sources.h"
#include "content/tool/packs/StagingFolder.h"
#include "rooms/config/SkinItemCfg.h"
#include "rooms/config/SlotCfg.h"

using namespace lumaro2d;

namespace content {

namespace {

constexpr const char* kRoomCenter = "1950,1080";
constexpr int kFloorEdge = 960;                             // furniture with its foot above this hangs on the wall

struct Point {
    int x = 0, y = 0;
};

Point readPoint(const std::string& text) {
    Point point;
    if (std::sscanf(text.c_str(), "%d,%d", &point.x, &point.y) == 2) return point;
    throw std::runtime_error("no place: \"" + text + "\"");
}

std::string writePoint(const Point& point) { return std::to_string(point.x) + "," + std::to_string(point.y); }

// A style with a single picture. Players get a paid one (`kSkinDelivered`) after one payment or video.
LMDictionary* createStyle(int id, const LMDictionary* look, bool isPaid) {
    auto* picture = LMDictionary::create(look);
    picture->set(LMNumber::create(SkinItemCfg::kMajorItemID), "ID");
    auto* pictures = createRecord({{std::to_string(SkinItemCfg::kMajorItemID), picture}});
    return createRecord({{"ID", id}, {"Get", int(isPaid)}, {"GetNum", int(isPaid)}, {"SkinItems", pictures}});
}

LMDictionary* createPictureFile(const std::string& position, int order) {
    return createRecord({{"Pos", position},
                         {"ZOrder", order},
                         {"Display", SkinItemCfg::kDisplayPicture},
                         {"Share720P", 1}});
}

// Slot 0: the empty room, before the player changes its floor and walls.
LMDictionary* createBackground() {
    auto* styles = createRecord({{"0", createStyle(0, createPictureFile(kRoomCenter, -1), false)}});
    return createRecord({{"ID", 0}, {"PreIDs", std::string()}, {"Pos", std::string(kRoomCenter)}, {"Skins", styles}});
}

// Position and drawing order of a piece of furniture. `foot` is the middle of its lower edge. Pieces that stand further
// in front are drawn over those behind them.
LMDictionary* createLook(const LMDictionary* item, Point foot) {
    const std::string center = writePoint({foot.x, foot.y + item->tryToGetIntValue("Height") / 2});
    const int order = item->tryToGetIntValue("ZOrder", 10 + (1000 - foot.y) / 20);
    if (item->tryToGetBoolValue("Picture")) return createPictureFile(center, order);
    return createRecord({{"Pos", center}, {"ZOrder", order}, {"FinishAni", item->at("FinishAni")}});
}

// Where the chooser of styles opens, so that it doesn't cover the furniture: the side, and the point that the chooser's
// arrow touches. Floors and wallpapers have it at their button.
std::pair<SlotCfg::FramePos, Point> findChooser(const LMDictionary* item, Point foot, Point button) {
    // The left and the upper edge of a window of 16:9, and how far the chooser reaches from the arrow's point.
    constexpr int kWindowLeft = 510, kWindowTop = 1890, kReachLeft = 1595, kReachUp = 465, kMargin = 40;
    if (item->tryToGetBoolValue("Picture")) return {SlotCfg::kFrameAutomatic, button};

    const int half = item->tryToGetIntValue("Width") / 2, height = item->tryToGetIntValue("Height");
    const int middle = foot.y + height / 2;
    const int top = foot.y + height - 80, bottom = foot.y + 60;     // furniture doesn't fill its picture
    if (top + kReachUp + kMargin <= kWindowTop) return {SlotCfg::kFrameAbove, {foot.x, top}};
    if (foot.y >= kFloorEdge) return {SlotCfg::kFrameBelow, {foot.x, bottom}};
    if (foot.x - half - kReachLeft >= kWindowLeft) return {SlotCfg::kFrameLeft, {foot.x - half, middle}};
    return {SlotCfg::kFrameRight, {foot.x + half, middle}};
}

LMDictionary* createSlot(int id, const LMDictionary* slot, const LMDictionary* items) {
    const std::string name = readText(slot, "Item");
    const auto* item = needDictionary(items, name);
    const auto choose = [&](const char* key) { return readText(slot->contains(key) ? slot : item, key); };
    const Point foot = readPoint(choose("At"));
    auto* look = createLook(item, foot);
    const std::string moved = choose("Button");
    const Point button = readPoint(moved.empty() ? readText(look, "Pos") : moved);
    const auto [side, next] = findChooser(item, foot, button);

    auto* styles = LMDictionary::create();
    const int count = slot->tryToGetIntValue("Styles");
    for (int style = slot->tryToGetBoolValue("Old") ? 0 : 1; style <= count; ++style) {
        const bool isPaid = style == count && slot->tryToGetBoolValue("Paid");
        styles->set(createStyle(style, look, isPaid), std::to_string(style));
    }
    return createRecord({{"ID", id},
                         {"Name", "BuildItemName." + name},
                         {"PreIDs", readText(slot, "After")},
                         {"Price", slot->at("Price")},
                         {"TypeID", item->at("Type")},
                         {"Pos", writePoint(button)},
                         {"Frame", int(side)},
                         {"FrameOffset", writePoint({next.x - button.x, next.y - button.y})},
                         {"Unchangeable", slot->at("Copies")},
                         {"Skins", styles}});
}

LMDictionary* createRoom(const LMDictionary* room, const LMDictionary* items) {
    auto* slots = LMArray::create(createBackground());
    eachDictionary(needArray(room, "Slots"), [&](const LMDictionary* slot) {
        slots->add(createSlot(static_cast<int>(slots->count()), slot, items));
    });
    const int id = room->tryToGetIntValue("ID");
    auto* boxes = createRecord({{"2", createPrizeList(readText(room, "HalfWay"))},
                                {std::to_string(slots->count() - 1), createPrizeList(readText(room, "Complete"))}});
    return createRecord({{"buildingID", room->at("Building")},
                         {"Sid2", 2 * id},                  // scenes half way and at the end
                         {"Sid3", 2 * id + 1},
                         {"Slots", slots},
                         {"Rewards", boxes}});
}

}  // namespace

void addRooms(const Sources& sources, const StagingFolder& staging) {
    const auto* source = sources.readDictionary("config/rooms.json");
    std::map<int, LMArray*> roomsOf;                        // by building
    eachDictionary(needArray(source, "Rooms"), [&](const LMDictionary* room) {
        const std::string id = std::to_string(room->tryToGetIntValue("ID"));
        staging.add("Story/Rooms/Room" + id + ".json", createRoom(room, needDictionary(source, "Items")));
        auto& rooms = roomsOf[room->tryToGetIntValue("Building")];
        if (!rooms) rooms = LMArray::create();
        rooms->add(room->at("ID"));
    });

    auto* buildings = LMArray::create();
    for (const auto& [building, rooms] : roomsOf) {
        buildings->add(LMNumber::create(building));
        const std::string file = "Story/Buildings/Building" + std::to_string(building) + ".json";
        staging.add(file, createRecord({{"Type", 1}, {"Rooms", rooms}}));
    }
    auto* story = createRecord({{"Type", 1}, {"BuildingIDs", buildings}});
    staging.add("Story/Story.json", createRecord({{"StoryBuilding", LMArray::create(story)}}));
}

}  // namespace content
