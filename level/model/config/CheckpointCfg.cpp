#include "level/model/config/CheckpointCfg.h"

#include "level/model/config/LevelRecords.h"
#include "level/model/config/TargetCfg.h"

using namespace engine;
using namespace lumaro2d;

CheckpointCfg::CheckpointCfg() : leaveCondition(TargetCfg::create(nullptr)) {}
CheckpointCfg::~CheckpointCfg() = default;

CheckpointCfg* CheckpointCfg::create(LMDictionary* dictionary) {
    auto* created = new CheckpointCfg();
    created->initWithDic(dictionary);
    return finishCreate(created, true);
}

void CheckpointCfg::initWithDic(LMDictionary* dictionary) {
    if (!dictionary) return;
    index = readLevelNumber(dictionary, kCfgKeyCheckpointIndex);
    startRow = readLevelSize(dictionary, kCfgKeyCheckpointStartRow, 0, kMaxPageRows);
    startCol = readLevelSize(dictionary, kCfgKeyCheckpointStartCol, 0, kMaxPageCols);
    leaveCondition = TargetCfg::create(dictionary->tryToGetDictionaryValue(kCfgKeyCheckpointCon));
}

LMDictionary* CheckpointCfg::createCfgDic() const {
    auto* dictionary = LMDictionary::create();
    writeLevelNumber(dictionary, kCfgKeyCheckpointIndex, getIndex());
    writeLevelNumber(dictionary, kCfgKeyCheckpointStartRow, getStartRow());
    writeLevelNumber(dictionary, kCfgKeyCheckpointStartCol, getStartCol());
    dictionary->set(getLeaveConditionCfg()->createCfgDic(), kCfgKeyCheckpointCon);
    return dictionary;
}

void CheckpointCfg::setLeaveConditionCfg(TargetCfg* value) {
    leaveCondition = value ? value : TargetCfg::create(nullptr);
}
