#pragma once

#include "level/model/elements/TwoByTwo.h"

// A fridge in a level: "c45623" holds three bottles of the colours 4, 5 and 6.
class FridgeCfg : public TwoByTwoCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual std::string getCokeSeq() const { return cokes; }
    virtual void setCokeSeq(const std::string& value) { cokes = value; }

private:
    std::string cokes = "111111";
};

// Holds coloured bottles of coke. A hit in the colour of a bottle takes that bottle out.
class FridgeData : public TwoByTwoData {
public:
    static FridgeData* create(FridgeCfg* cfg) { return createWithCfg<FridgeData>(cfg); }
    FridgeData() : ElementData(kElementFridge) {}
    void initWithCfg(FridgeCfg* cfg);

    std::string getFrameName() const override { return "GameElement/Fridge/fridge.png"; }
    std::string getCollectFrameName() const override;           // the bottle that was taken out last
    TargetCollectType getGoal() const override { return kTargetFridge; }
    int getMaxedTargeted() const override { return getCurrentCokes(); }

    virtual ElementColor getJustClearColor() const { return justClearColor; }
    virtual void setJustClearColor(ElementColor value) { justClearColor = value; }
    virtual int getJustClearIndex() const { return justClearIndex; }
    virtual void setJustClearIndex(int value) { justClearIndex = value; }
    virtual std::string getCokesColor() const { return cokes; }        // a digit for each bottle; 0 for one taken out
    virtual void setCokesColor(const std::string& value) { cokes = value; }

    int getCurrentCokes() const;                                // bottles left
    bool canMatchColor(ElementColor color) const;
    bool isHitByColor(ElementColor color) const override { return canMatchColor(color); }

    // Takes out the last bottle of the colour, or of any colour for kElementColorNone, and returns its index. 0 may
    // also mean that there was none: check `canMatchColor` first.
    int clearWithColor(ElementColor color);

private:
    std::string cokes = "111111";
    ElementColor justClearColor = kElementColorRed;
    int justClearIndex = 0;
};
