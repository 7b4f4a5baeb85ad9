#include "level/model/data/BoardGrid.h"

#include "level/model/data/CheckpointData.h"

void BoardGrid::moveTo(const CheckpointData* checkpoint) {
    curStartRow = checkpoint->getStartRow();
    curStartCol = checkpoint->getStartCol();
    curEndRow = checkpoint->getEndRow();
    curEndCol = checkpoint->getEndCol();
}
