#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A candy in a level: "w1l2301" is a blue one (3) with a lock of level 2 and one wrapper.
class CandyCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;
};

// The plain piece that the player swaps and matches by colour.
class CandyData : public MoveableElementData, public ClearableElementData {
public:
    static CandyData* create(CandyCfg* cfg) { return createWithCfg<CandyData>(cfg); }
    CandyData() : ElementData(kElementCandy) { setCanBeMatched(true); }

    ElementMatchType getMatchType() const override;
    TargetCollectType getGoal() const override { return TargetCollectType(getElementColor()); }
    std::string getFrameName() const override;
    std::string getCollectFrameName() const override;
    std::string getShadowFrameName() const override;
    static std::string getFrameName(ElementColor color);

    // The special piece that the candy is turning into. `getFrameName` already returns its picture.
    virtual EffectType getChangingEffect() const { return changingEffect; }
    virtual void setChangingEffect(EffectType value) { changingEffect = value; }

    bool canBeShuffled() const;             // free of locks, wrappers and covers
    bool canPlacedEffect() const;           // can be shuffled and isn't about to become a special piece

private:
    EffectType changingEffect = kEffectNone;
};
