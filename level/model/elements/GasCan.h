#pragma once

#include <functional>

#include "level/model/elements/TwoByTwo.h"

// Levels give it a number; no rule asks for it.
enum GasCanType : int {
    kGasCanType1 = 1,
};

// A gas can in a level: "c1230g131" carries pieces of the colours 1, 2, 3 and one that the page draws.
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

// Carries coloured pieces; a clear of a piece's colour knocks it off. The can explodes with its last piece.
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
    bool takesColor(ElementColor color) const override { return canClearByColor(color); }

    // Knocks off the first piece of the colour (of any for kElementColorNone). Returns its place; -1 for none.
    int clearByColor(ElementColor color);

    // Colours the pieces that the level left open; red without a source of colours.
    void initRandomColorPiece(const std::function<ElementColor()>& drawColor);

private:
    GasCanType type = kGasCanType1;
    std::string colors = "1111";
    ElementColor justClearColor = kElementColorRed;
    int justClearIndex = 0;
};
