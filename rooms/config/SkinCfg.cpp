#include "rooms/config/SkinCfg.h"

#include "rooms/config/RoomRecords.h"
#include "rooms/config/SkinItemCfg.h"

using namespace engine;
using namespace lumaro2d;

SkinCfg::SkinCfg(LMDictionary* dictionary) {
    if (!dictionary) return;
    id = dictionary->tryToGetIntValue("ID");
    howToGet = SkinGetType(dictionary->tryToGetIntValue("Get"));
    conditionNum = dictionary->tryToGetIntValue("GetNum");
    readRoomRecords(dictionary, "SkinItems", items);
}

SkinCfg::~SkinCfg() = default;

LMDictionary* SkinCfg::getCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, "ID", id);
    writeNumber(dictionary, "Get", howToGet);
    writeNumber(dictionary, "GetNum", conditionNum);
    writeRoomRecords(dictionary, "SkinItems", items);
    return dictionary;
}

SkinItemCfg* SkinCfg::getMajorSkinItem() const { return getSkinItem(SkinItemCfg::kMajorItemID); }

Map<int, SkinItemCfg*> SkinCfg::getMinorSkinItemCfgs() const {
    Map<int, SkinItemCfg*> minor = items;
    minor.remove(SkinItemCfg::kMajorItemID);
    return minor;
}
