#include "level/model/config/TargetItemCfg.h"

#include "engine/base/RefPtr.h"
#include "level/model/config/LevelRecords.h"

using namespace engine;
using namespace lumaro2d;

TargetItemCfg* TargetItemCfg::create(LMDictionary* dictionary) {
    auto* created = new TargetItemCfg();
    created->initWithDic(dictionary);
    return finishCreate(created, true);
}

void TargetItemCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    collectTargetNum = readLevelNumber(dictionary, kCfgKeyTargetItemCollectTargetNum);
    finishType = TargetFinishType(readLevelNumber(dictionary, kCfgKeyTargetItemFinishType));
    collectType = TargetCollectType(readLevelNumber(dictionary, kCfgKeyTargetItemCollectType));
}

LMDictionary* TargetItemCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgKeyTargetItemCollectType, getCollectType());
    writeLevelNumber(dictionary, kCfgKeyTargetItemFinishType, getFinishType());
    writeLevelNumber(dictionary, kCfgKeyTargetItemCollectTargetNum, getCollectTargetNum());
    return dictionary;
}
