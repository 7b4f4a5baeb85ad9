#pragma once

#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"
#include "level/model/elements/MoveableElementData.h"

// A firework in a level: "326" is blue (3), "f2c05l1326" also has a lock, takes two hits and launches five rockets.
class FireworkCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual int getFireworkLevel() const { return level; }
    virtual void setFireworkLevel(int value) { level = value; }
    virtual int getFireworkCount() const { return count; }
    virtual void setFireworkCount(int value) { count = value; }

private:
    int level = 1;
    int count = 3;
};

// Matches with candies of its colour; the last hit launches its rockets.
class FireworkData : public MoveableElementData, public ClearableElementData {
public:
    static FireworkData* create(FireworkCfg* cfg) { return createWithCfg<FireworkData>(cfg); }
    FireworkData() : ElementData(kElementFirework) { setCanBeMatched(true); }
    void initWithCfg(FireworkCfg* cfg);

    ElementMatchType getMatchType() const override;
    TargetCollectType getGoal() const override { return kTargetFirework; }
    bool countsNow() const override { return level == 1; }
    std::string getFrameName() const override { return getFrameName(getElementColor(), level); }
    static std::string getFrameName(ElementColor, int) { return "GameElement/Firework/firework.png"; }
    int getMaxedTargeted() const override;

    virtual int getFireworkLevel() const { return level; }      // hits that it still takes
    virtual void setFireworkLevel(int value) { level = value; }
    virtual int getFireworkCount() const { return count; }      // rockets
    virtual void setFireworkCount(int value) { count = value; }

private:
    int level = 1;
    int count = 3;
};
