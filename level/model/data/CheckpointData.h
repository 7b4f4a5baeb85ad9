#pragma once

#include "engine/base/RefPtr.h"

class CheckpointCfg;
class TargetCfg;

// A stage of a page during play: the area that is played, and what must be collected to go on to the next stage. The
// end row and column lie just outside the area.
class CheckpointData : public engine::Ref {
public:
    static CheckpointData* create(CheckpointCfg* cfg);
    CheckpointData();
    ~CheckpointData() override;
    void initWithCfg(CheckpointCfg* cfg);                       // null changes nothing

    virtual int getIndex() const { return index; }              // counted through all pages of the level
    virtual void setIndex(int value) { index = value; }
    virtual int getStartRow() const { return startRow; }
    virtual void setStartRow(int value) { startRow = value; }
    virtual int getStartCol() const { return startCol; }
    virtual void setStartCol(int value) { startCol = value; }
    virtual int getEndRow() const { return endRow; }
    virtual void setEndRow(int value) { endRow = value; }
    virtual int getEndCol() const { return endCol; }
    virtual void setEndCol(int value) { endCol = value; }

    TargetCfg* getLeaveConditionCfg() const { return leaveCondition; }      // null without a configuration

private:
    engine::RefPtr<TargetCfg> leaveCondition;
    int index = 0;
    int startRow = 0;
    int startCol = 0;
    int endRow = 9;
    int endCol = 11;
};
