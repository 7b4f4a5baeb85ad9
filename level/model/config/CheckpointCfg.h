#pragma once

#include "engine/base/RefPtr.h"

namespace lumaro2d {
class LMDictionary;
}
class TargetCfg;

// A stage of a page. A page, one board of a level, can be larger than the screen; each stage names the cell where the
// visible area starts, and what must be collected before play moves on.
class CheckpointCfg : public engine::Ref {
public:
    static constexpr const char* kCfgKeyCheckpointIndex = "a";
    static constexpr const char* kCfgKeyCheckpointStartRow = "b";
    static constexpr const char* kCfgKeyCheckpointStartCol = "c";
    static constexpr const char* kCfgKeyCheckpointCon = "d";

    static CheckpointCfg* create(lumaro2d::LMDictionary* dictionary);
    CheckpointCfg();
    ~CheckpointCfg() override;
    void initWithDic(lumaro2d::LMDictionary* dictionary);
    lumaro2d::LMDictionary* createCfgDic() const;

    virtual int getIndex() const { return index; }                          // its number within the page
    virtual void setIndex(int value) { index = value; }
    virtual int getStartRow() const { return startRow; }
    virtual void setStartRow(int value) { startRow = value; }
    virtual int getStartCol() const { return startCol; }
    virtual void setStartCol(int value) { startCol = value; }
    virtual TargetCfg* getLeaveConditionCfg() const { return leaveCondition; }      // never null; may have no goals
    virtual void setLeaveConditionCfg(TargetCfg* value);

private:
    int index = 0;
    int startRow = 0;
    int startCol = 0;
    engine::RefPtr<TargetCfg> leaveCondition;
};
