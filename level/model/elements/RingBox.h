#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A ring box or a barrier in a level. "01208" is a box with a ring that takes two hits. The code of a barrier follows
// that of the piece under it: "301|10108" covers a blue candy.
class RingBoxCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual bool getIsBarrier() const { return isBarrier; }
    virtual void setIsBarrier(bool value) { isBarrier = value; }
    virtual int getRingBoxLevel() const { return level; }
    virtual void setRingBoxLevel(int value) { level = value; }
    virtual bool getHasRing() const { return hasRing; }
    virtual void setHasRing(bool value) { hasRing = value; }
    virtual ElementCfg* getElementInside() const { return inside; }     // null for none
    virtual void setElementInside(ElementCfg* value) { inside = value; }

private:
    bool isBarrier = false;
    int level = 1;
    bool hasRing = true;
    engine::RefPtr<ElementCfg> inside;
};

// A box that gives its ring with the last hit, or a barrier: ice over another piece, which still matches through it.
class RingBoxData : public MoveableElementData, public ClearableElementData {
public:
    static RingBoxData* create(RingBoxCfg* cfg) { return createWithCfg<RingBoxData>(cfg); }
    RingBoxData();
    void initWithCfg(RingBoxCfg* cfg);

    std::string getFrameName() const override;                  // empty for a box: its sprite is an animation
    std::string getCollectFrameName() const override;
    TargetCollectType getGoal() const override;
    bool countsNow() const override { return level == 1; }
    ElementMatchType getMatchType() const override;
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getRingBoxLevel() const { return level; }
    virtual void setRingBoxLevel(int value) { level = value; }
    virtual bool getHasRing() const { return hasRing; }
    virtual void setHasRing(bool value) { hasRing = value; }
    virtual bool getIsBarrier() const { return isBarrier; }
    virtual void setIsBarrier(bool value) { isBarrier = value; }
    virtual ElementData* getElementInside() const { return inside; }    // null for none
    virtual void setElementInside(ElementData* value) { inside = value; }
    virtual bool getIsClearCompletely() const { return isClearCompletely; }     // cleared at once, whatever its level
    virtual void setIsClearCompletely(bool value) { isClearCompletely = value; }

private:
    void takeAbilitiesOfInside();

    int level = 1;
    bool hasRing = true;
    bool isBarrier = false;
    engine::RefPtr<ElementData> inside;
    bool isClearCompletely = false;
};
