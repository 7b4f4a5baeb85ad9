#include "rooms/progress/SkinDataLM.h"

#include "rooms/config/RoomRecords.h"
#include "rooms/config/SkinCfg.h"

using namespace lumaro2d;

SkinDataLM::SkinDataLM(SkinCfg* cfg, int slotID, int roomID)
    : cfg(cfg), id(cfg ? cfg->getID() : 0), slotID(slotID), roomID(roomID) {}

SkinDataLM::~SkinDataLM() = default;

LMDictionary* SkinDataLM::encodeWithDictionary() {
    auto* dictionary = LMDictionary::create();
    writeNumber(dictionary, kCoderKeySkinID, id);
    if (conditionFinishedNum > 0) writeNumber(dictionary, kCoderKeyConditionFinishedNum, conditionFinishedNum);
    return dictionary;
}

void SkinDataLM::initWithDictionary(LMDictionary* dictionary) {
    if (LMDictionary::tryToGetIntValue(dictionary, kCoderKeySkinID) != id) return;
    conditionFinishedNum =
        LMDictionary::tryToGetIntValue(dictionary, kCoderKeyConditionFinishedNum, conditionFinishedNum);
}

SkinGetType SkinDataLM::getSkinGetType() const { return cfg ? cfg->getGetType() : kSkinFree; }

bool SkinDataLM::isGet() const {
    return getSkinGetType() == kSkinFree || conditionFinishedNum >= cfg->getConditionNum();
}
