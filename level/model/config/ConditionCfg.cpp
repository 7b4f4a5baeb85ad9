#include "level/model/config/ConditionCfg.h"

#include "engine/base/RefPtr.h"
#include "level/model/config/LevelRecords.h"

using namespace engine;
using namespace lumaro2d;

ConditionCfg* ConditionCfg::create(LMDictionary* dictionary) {
    auto* created = new ConditionCfg();
    created->initWithDic(dictionary);
    return finishCreate(created, true);
}

void ConditionCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    type = readLevelNumber(dictionary, kCfgKeyConditionType);
    number = readLevelNumber(dictionary, kCfgKeyConditionNum);
}

LMDictionary* ConditionCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgKeyConditionType, getConditionType());
    writeLevelNumber(dictionary, kCfgKeyConditionNum, getConditionNum());
    return dictionary;
}
