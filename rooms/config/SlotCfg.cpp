#include "rooms/config/SlotCfg.h"

#include "framework/values/LMString.h"
#include "rooms/config/RoomRecords.h"
#include "rooms/config/SkinCfg.h"

using namespace engine;
using namespace lumaro2d;

SlotCfg::SlotCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = dictionary->tryToGetIntValue("ID");
    preIDs = readNumberList(dictionary, "PreIDs");
    price = dictionary->tryToGetIntValue("Price");
    slotType = dictionary->tryToGetIntValue("TypeID");
    position = readRoomPosition(dictionary, "Pos");
    if (const auto* name = dictionary->tryToGetStringValue("Name")) nameTextKey = name->getString();
    framePos = FramePos(dictionary->tryToGetIntValue("Frame"));
    frameOffset = readRoomPosition(dictionary, "FrameOffset");
    unchangeable = dictionary->tryToGetIntValue("Unchangeable");
    readRoomRecords(dictionary, "Skins", skins);
}

SlotCfg::~SlotCfg() = default;

LMDictionary* SlotCfg::getCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, "ID", id);
    writeNumberList(dictionary, "PreIDs", preIDs);
    writeNumber(dictionary, "Price", price);
    writeNumber(dictionary, "TypeID", slotType);
    writeRoomPosition(dictionary, "Pos", position);
    dictionary->set(LMString::create(nameTextKey), "Name");
    writeNumber(dictionary, "Frame", framePos);
    writeRoomPosition(dictionary, "FrameOffset", frameOffset);
    writeNumber(dictionary, "Unchangeable", unchangeable);
    writeRoomRecords(dictionary, "Skins", skins);
    return dictionary;
}
