#include "screw/SecondaryLevelCfg.h"

#include "engine/base/RefPtr.h"
#include "level/model/config/LevelRecords.h"
#include "level/model/config/LevelTypes.h"
#include "screw/ScrewTypes.h"

using namespace lumaro2d;

SecondaryLevelCfg::SecondaryLevelCfg() : gameType(kSecondaryGameNone), difficulty(kLevelNormal) {}

SecondaryLevelCfg::SecondaryLevelCfg(int level, LMDictionary* dictionary) : SecondaryLevelCfg() {
    SecondaryLevelCfg::initWithDic(level, dictionary);
}

SecondaryLevelCfg* SecondaryLevelCfg::create(int level, LMDictionary* dictionary) {
    return engine::finishCreate(new SecondaryLevelCfg(level, dictionary), true);
}

void SecondaryLevelCfg::initWithDic(int level, LMDictionary* dictionary) {
    levelID = level;
    if (!dictionary) return;
    gameType = SecondaryGameType(readLevelNumber(dictionary, kCfgKeyGameType));
    difficulty = LevelDifficulty(readLevelNumber(dictionary, kCfgKeyLevelDifficulty, kLevelNormal));
}

void SecondaryLevelCfg::initWithDefault() {
    setLevelID(1);
    setGameType(kSecondaryGameNone);
    setLevelDifficulty(kLevelNormal);
}

LMDictionary* SecondaryLevelCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgKeyGameType, gameType);
    writeLevelNumber(dictionary, kCfgKeyLevelDifficulty, difficulty);
    return dictionary;
}
