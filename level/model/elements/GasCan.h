#pragma once

#include <functional>

#include "level/model/elements/TwoByTwo.h"

// A number that levels give to each gas can. No rule uses it.
enum GasCanType : int {
    kGasCanType1 = 1,
};

// A gas can in a level: "c1230g131" carries pieces of the colours 1, 2 and 3, and one of a random colour.
class GasCanCfg : public TwoByTwoCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual GasCanType getGasCanType() const { return type; }
    virtual void setGasCanType(GasCanType value) { type = value; }
    virtual std::string getColorSeq() const { return colors; }
    virtual void setColorSeq(const std::string& value) { colors = value; }

private:
    GasCanType type = kGasCanType1;
    std::string colors = "0000";
};

// Carries coloured pieces. A hit in the colour of a piece knocks that piece off; the can explodes with the last one.
class GasCanData : public TwoByTwoData {
public:
    static GasCanData* create(GasCanCfg* cfg) { return createWithCfg<GasCanData>(cfg); }
    GasCanData() : ElementData(kElementGasCan) {}
    void initWithCfg(GasCanCfg* cfg);

    std::string getFrameName() const override { return "GameElement/GasCan/gascan.png"; }
    TargetCollectType getGoal() const override { return kTargetGasCan; }
    bool countsNow() const override { return getElementStatus() == kElementStatusClearing; }
    int getMaxedTargeted() const override { return getHitsLeft(getColorPieceCount()); }

    virtual GasCanType getGasCanType() const { return type; }
    virtual void setGasCanType(GasCanType value) { type = value; }
    virtual std::string getColorSeq() const { return colors; }         // a digit for each piece; 0 for one knocked off
    virtual void setColorSeq(const std::string& value) { colors = value; }
    virtual ElementColor getJustClearColor() const { return justClearColor; }
    virtual void setJustClearColor(ElementColor value) { justClearColor = value; }
    virtual int getJustClearIndex() const { return justClearIndex; }
    virtual void setJustClearIndex(int value) { justClearIndex = value; }

    int getColorPieceCount() const;                             // pieces left
    bool canClearByColor(ElementColor color) const;
    bool isHitByColor(ElementColor color) const override { return canClearByColor(color); }

    // Knocks off the first piece of the colour (of any for kElementColorNone). Returns its index; -1 for none.
    int clearByColor(ElementColor color);

    // Colours the pieces that have no colour in the level: with `drawColor`, or red when that is empty.
    void initRandomColorPiece(const std::function<ElementColor()>& drawColor);

private:
    GasCanType type = kGasCanType1;
    std::string colors = "1111";
    ElementColor justClearColor = kElementColorRed;
    int justClearIndex = 0;
};
