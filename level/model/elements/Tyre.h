#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A tyre in a level: "l1209" takes two hits after the one for its lock.
class TyreCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getTyreLevel() const { return level; }
    virtual void setTyreLevel(int value) { level = value; }

private:
    int level = 1;
};

// Falls like a candy and loses a level with each hit, also by a match next to it. The last hit collects it.
class TyreData : public MoveableElementData, public ClearableElementData {
public:
    static TyreData* create(TyreCfg* cfg) { return createWithCfg<TyreData>(cfg); }
    TyreData() : ElementData(kElementTyre) { setCanClearByNearMatch(true); }
    void initWithCfg(TyreCfg* cfg);

    std::string getFrameName() const override;
    std::string getCollectFrameName() const override;
    std::string getShadowFrameName() const override { return "GameElement/Tyre/tyre_1.png"; }
    TargetCollectType getGoal() const override { return kTargetTyre; }
    bool countsNow() const override { return level == 1; }
    int getMaxedTargeted() const override { return getHitsLeft(level); }

    virtual int getTyreLevel() const { return level; }
    virtual void setTyreLevel(int value) { level = value; }

private:
    int level = 1;
};
