#include "screw/ScrewBoardCfg.h"

#include "level/model/config/LevelRecords.h"
#include "screw/ScrewPatternCfg.h"

using namespace engine;
using namespace lumaro2d;

// Holes and screws

ScrewHoleCfg::ScrewHoleCfg() : unlockType(kHoleOpen) {}

ScrewHoleCfg* ScrewHoleCfg::create(LMDictionary* dictionary) {
    auto* hole = new ScrewHoleCfg();
    hole->row = readLevelNumber(dictionary, kCfgScrewHoleRow);
    hole->col = readLevelNumber(dictionary, kCfgScrewHoleCol);
    hole->unlockType = HoleUnlockType(readLevelNumber(dictionary, kCfgScrewHoleUnlockType, kHoleOpen));
    return finishCreate(hole, true);
}

LMDictionary* ScrewHoleCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgScrewHoleRow, row);
    writeLevelNumber(dictionary, kCfgScrewHoleCol, col);
    if (unlockType != kHoleOpen) writeLevelNumber(dictionary, kCfgScrewHoleUnlockType, unlockType);
    return dictionary;
}

ScrewCfg* ScrewCfg::create(LMDictionary* dictionary) {
    auto* screw = new ScrewCfg();
    screw->row = readLevelNumber(dictionary, kCfgScrewRow);
    screw->col = readLevelNumber(dictionary, kCfgScrewCol);
    return finishCreate(screw, true);
}

LMDictionary* ScrewCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgScrewRow, row);
    writeLevelNumber(dictionary, kCfgScrewCol, col);
    return dictionary;
}

// The board

// Reads a list of records into `parts`. `create` makes a record from its dictionary; its key is its number in `parts`.
template <class Cfg>
static void readParts(const LMDictionary* from, const char* key, Map<int, Cfg*>& parts, Cfg* (*create)(LMDictionary*)) {
    const auto* list = LMDictionary::tryToGetDictionaryValue(from, key);
    if (!list) return;
    for (const auto& [id, value] : *list) {
        auto* dictionary = dynamic_cast<LMDictionary*>(value);
        Cfg* part = dictionary ? create(dictionary) : nullptr;
        if (part) parts.set(LMString::intValue(id), part);
    }
}

template <class Cfg>
static void writeParts(LMDictionary* to, const char* key, const Map<int, Cfg*>& parts) {
    if (!parts.empty()) to->set(writeLevelRecords(parts), key);
}

ScrewBoardCfg::ScrewBoardCfg(LMDictionary* dictionary) {
    readParts(dictionary, kCfgAllScrewHole, holes, &ScrewHoleCfg::create);
    readParts(dictionary, kCfgAllScrew, screws, &ScrewCfg::create);
    readParts(dictionary, kCfgAllScrewPattern, patterns, &ScrewPatternCfgCreator::createScrewPatternCfg);
}

ScrewBoardCfg::~ScrewBoardCfg() = default;

ScrewBoardCfg* ScrewBoardCfg::create(LMDictionary* dictionary) {
    return finishCreate(new ScrewBoardCfg(dictionary), true);
}

LMDictionary* ScrewBoardCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeParts(dictionary, kCfgAllScrewHole, holes);
    writeParts(dictionary, kCfgAllScrew, screws);
    writeParts(dictionary, kCfgAllScrewPattern, patterns);
    return dictionary;
}
