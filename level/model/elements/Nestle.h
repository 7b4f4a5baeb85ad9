#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// A nest in a level: "1230" holds a bird and takes two hits, "0130" is empty.
class NestleCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getNestleLevel() const { return level; }
    virtual void setNestleLevel(int value) { level = value; }
    virtual bool getHasBird() const { return hasBird; }
    virtual void setHasBird(bool value) { hasBird = value; }

private:
    int level = 1;
    bool hasBird = true;
};

// A hit sends the bird to an empty nest beside it. If there is none, the last hit frees it, and it counts for the goal.
class NestleData : public ClearableElementData {
public:
    static NestleData* create(NestleCfg* cfg) { return createWithCfg<NestleData>(cfg); }
    NestleData() : ElementData(kElementNestle) { setCanClearByNearMatch(true); }
    void initWithCfg(NestleCfg* cfg);

    std::string getFrameName() const override;
    TargetCollectType getGoal() const override { return hasBird ? kTargetNestBird : kTargetNone; }
    bool countsNow() const override { return level == 1 && getElementStatus() == kElementStatusClearing; }
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getNestleLevel() const { return level; }
    virtual void setNestleLevel(int value) { level = value; }
    virtual bool getHasBird() const { return hasBird; }
    virtual void setHasBird(bool value) { hasBird = value; }
    virtual bool getIsClearCompletely() const { return isClearCompletely; }     // cleared at once, whatever its level
    virtual void setIsClearCompletely(bool value) { isClearCompletely = value; }

private:
    int level = 1;
    bool hasBird = true;
    bool isClearCompletely = false;
};
