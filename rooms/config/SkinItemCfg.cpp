#include "rooms/config/SkinItemCfg.h"

#include "framework/values/LMNumber.h"
#include "rooms/config/RoomRecords.h"

using namespace lumaro2d;

SkinItemCfg::SkinItemCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = dictionary->tryToGetIntValue("ID");
    position = readRoomPosition(dictionary, "Pos");
    zOrder = dictionary->tryToGetIntValue("ZOrder");
    displayType = dictionary->tryToGetIntValue("Display");
    packID = dictionary->tryToGetIntValue("PackID");
    resScale = dictionary->tryToGetFloatValue("ResScale", 1);
    showBeforeSlotID = dictionary->tryToGetIntValue("ShowBeforeSlot");
    showAfterSlotID = dictionary->tryToGetIntValue("ShowAfterSlot");
    shareSkinResID = dictionary->tryToGetIntValue("ShareSkin");
    finishAni = FinishAni(dictionary->tryToGetIntValue("FinishAni"));
    finishAniDelay = dictionary->tryToGetFloatValue("AniDelay");
    shareResWith720P = dictionary->tryToGetBoolValue("Share720P");
}

LMDictionary* SkinItemCfg::getCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, "ID", id);
    writeRoomPosition(dictionary, "Pos", position);
    writeNumber(dictionary, "ZOrder", zOrder);
    writeNumber(dictionary, "Display", displayType);
    if (packID != 0) writeNumber(dictionary, "PackID", packID);
    if (!LMNumber::isFloatEqual(resScale, 1)) dictionary->set(LMNumber::create(resScale), "ResScale");
    if (showBeforeSlotID > 0) writeNumber(dictionary, "ShowBeforeSlot", showBeforeSlotID);
    if (showAfterSlotID > 0) writeNumber(dictionary, "ShowAfterSlot", showAfterSlotID);
    if (shareSkinResID > 0) writeNumber(dictionary, "ShareSkin", shareSkinResID);
    if (finishAni != kAniNone) writeNumber(dictionary, "FinishAni", finishAni);
    if (!LMNumber::isFloatEqual(finishAniDelay, 0)) dictionary->set(LMNumber::create(finishAniDelay), "AniDelay");
    if (shareResWith720P) writeNumber(dictionary, "Share720P", 1);
    return dictionary;
}
