#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A paint bucket in a level: "l2429" is orange (4) and two thirds full, "l1029" has no colour yet.
class PaintCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getPaintLevel() const { return level; }
    virtual void setPaintLevel(int value) { level = value; }

    static std::string getAniSkinName(int color);               // the skin of the bucket's skeleton; "White" for none

private:
    int level = 1;
};

// Takes the colour of its first hit and fills up with the next ones; the hit on a full bucket collects it.
class PaintData : public MoveableElementData, public ClearableElementData {
public:
    static PaintData* create(PaintCfg* cfg) { return createWithCfg<PaintData>(cfg); }
    PaintData();
    void initWithCfg(PaintCfg* cfg);

    TargetCollectType getGoal() const override { return kTargetPaint; }
    bool countsNow() const override { return level >= 3; }
    std::string getFrameName() const override { return getFrameName(getElementColor(), level); }
    static std::string getFrameName(ElementColor color, int level);
    std::string getCollectFrameName() const override { return getFrameName(getElementColor(), 3); }
    int getMaxedTargeted() const override;
    bool isHitByColor(ElementColor color) const override;

    virtual int getPaintLevel() const { return level; }         // 1 to 3
    virtual void setPaintLevel(int value) { level = value; }

private:
    int level = 1;
};
