#include "level/model/data/CheckpointData.h"

#include "level/model/config/CheckpointCfg.h"
#include "level/model/config/TargetCfg.h"

CheckpointData::CheckpointData() = default;
CheckpointData::~CheckpointData() = default;

CheckpointData* CheckpointData::create(CheckpointCfg* cfg) {
    auto* created = new CheckpointData();
    created->initWithCfg(cfg);
    return engine::finishCreate(created, true);
}

void CheckpointData::initWithCfg(CheckpointCfg* cfg) {
    if (!cfg) return;
    startCol = cfg->getStartCol();
    startRow = cfg->getStartRow();
    index = cfg->getIndex();
    leaveCondition = cfg->getLeaveConditionCfg();
}
