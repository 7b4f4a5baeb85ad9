#pragma once

#include "engine/base/RefPtr.h"
#include "level/model/elements/ClearCause.h"

class ClearableElementData;

// A clear in the queue of a piece (`ClearableElementData::getClearTasks`). Not in use: no rule adds one.
class ClearElementTask : public engine::Ref {
public:
    static ClearElementTask* create() { return engine::finishCreate(new ClearElementTask(), true); }
    ~ClearElementTask() override;

    virtual bool getIsCompletely() const { return isCompletely; }       // clears the piece, whatever its levels
    virtual void setIsCompletely(bool value) { isCompletely = value; }
    virtual float getClearDelay() const { return clearDelay; }          // seconds
    virtual void setClearDelay(float value) { clearDelay = value; }
    virtual int getClearByGroupID() const { return clearByGroupID; }    // id of the match that hits it; -1: none
    virtual void setClearByGroupID(int value) { clearByGroupID = value; }
    virtual ClearCause getClearCause() const { return clearCause; }
    virtual void setClearCause(ClearCause value) { clearCause = value; }
    virtual ClearableElementData* getClearByElementData() const;
    virtual void setClearByElementData(ClearableElementData* other);

private:
    ClearElementTask();

    bool isCompletely = false;
    float clearDelay = 0;
    int clearByGroupID = -1;
    ClearCause clearCause = kClearMatch;
    engine::RefPtr<ClearableElementData> clearBy;
};
