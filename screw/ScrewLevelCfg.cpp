#include "screw/ScrewLevelCfg.h"

#include "framework/values/LMNumber.h"
#include "level/model/config/LevelRecords.h"
#include "screw/ScrewBoardCfg.h"
#include "screw/ScrewTypes.h"

using namespace engine;
using namespace lumaro2d;

ScrewLevelCfg::ScrewLevelCfg() { setGameType(kSecondaryGameScrew); }

ScrewLevelCfg::ScrewLevelCfg(int level, LMDictionary* dictionary) : ScrewLevelCfg() {
    ScrewLevelCfg::initWithDic(level, dictionary);
}

ScrewLevelCfg::~ScrewLevelCfg() = default;

ScrewLevelCfg* ScrewLevelCfg::create(int level, LMDictionary* dictionary) {
    return finishCreate(new ScrewLevelCfg(level, dictionary), true);
}

void ScrewLevelCfg::initWithDic(int level, LMDictionary* dictionary) {
    SecondaryLevelCfg::initWithDic(level, dictionary);
    limitTime = readLevelNumber(dictionary, kCfgKeyScrewTime, limitTime);
    if (const auto* list = LMDictionary::tryToGetDictionaryValue(dictionary, kCfgKeyScrewBoards)) {
        for (const auto& [index, board] : *list) {
            boards.set(LMString::intValue(index), ScrewBoardCfg::create(dynamic_cast<LMDictionary*>(board)));
        }
    }
    if (boards.empty()) addBoardCfg();
}

void ScrewLevelCfg::initWithDefault() {
    SecondaryLevelCfg::initWithDefault();
    setGameType(kSecondaryGameScrew);
    boards.set(1, ScrewBoardCfg::create(nullptr));
}

LMDictionary* ScrewLevelCfg::createCfgDic() const {
    auto* dictionary = SecondaryLevelCfg::createCfgDic();
    dictionary->set(LMNumber::create(limitTime), kCfgKeyScrewTime);
    dictionary->set(writeLevelRecords(boards), kCfgKeyScrewBoards);
    return dictionary;
}

void ScrewLevelCfg::addBoardCfg() { boards.set(boards.size() + 1, ScrewBoardCfg::create(nullptr)); }

void ScrewLevelCfg::delBoardCfg(int index) {
    if (boards.size() < 2) return;
    boards.remove(index);
    while (ScrewBoardCfg* next = boards.at(index + 1)) {
        boards.set(index, next);
        boards.remove(++index);
    }
}
