#pragma once

#include "level/model/elements/CellBlock.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// A picnic cloth in a level: "c01n05w03h02t0219" covers three columns by two rows and collects five yellow candies
// (goal 2), before cloths of order 0.
class PicnicCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    virtual TargetCollectType getTargetType() const { return targetType; }
    virtual void setTargetType(TargetCollectType value) { targetType = value; }
    virtual int getTargetNum() const { return targetNum; }
    virtual void setTargetNum(int value) { targetNum = value; }
    virtual int getPicnicWidth() const { return width; }        // columns
    virtual void setPicnicWidth(int value) { width = value; }
    virtual int getPicnicHeight() const { return height; }      // rows
    virtual void setPicnicHeight(int value) { height = value; }
    virtual int getCollectOrder() const { return collectOrder; }
    virtual void setCollectOrder(int value) { collectOrder = value; }

    bool isCoverd(int row, int col) const { return getBlock().contains(row, col); }
    CellPoints getCoverdTiles() const { return getBlock().getCells(); }

    static std::string getTargetFrameName(TargetCollectType type);      // the icon on the cloth

private:
    CellBlock getBlock() const { return {getRow(), getCol(), height, width}; }

    TargetCollectType targetType = TargetCollectType(1);
    int targetNum = 1;
    int width = 0;
    int height = 0;
    int collectOrder = 0;
};

// Covers cells until enough pieces of one kind have been collected for it.
class PicnicData : public ClearableElementData {
public:
    static PicnicData* create(PicnicCfg* cfg) { return createWithCfg<PicnicData>(cfg); }
    PicnicData() : ElementData(kElementPicnic) {}
    void initWithCfg(PicnicCfg* cfg);

    std::string getFrameName() const override { return "GameElement/picnic.png"; }

    virtual TargetCollectType getTargetType() const { return targetType; }
    virtual void setTargetType(TargetCollectType value) { targetType = value; }
    virtual int getTargetNum() const { return targetNum; }
    virtual void setTargetNum(int value) { targetNum = value; }
    virtual int getPicnicWidth() const { return width; }
    virtual void setPicnicWidth(int value) { width = value; }
    virtual int getPicnicHeight() const { return height; }
    virtual void setPicnicHeight(int value) { height = value; }
    virtual int getTargetCollectNum() const { return collected; }
    virtual void setTargetCollectNum(int value) { collected = value; }
    virtual int getCollectOrder() const { return collectOrder; }        // the cloth with the highest collects first
    virtual void setCollectOrder(int value) { collectOrder = value; }

    bool isCoverd(int row, int col) const { return getBlock().contains(row, col); }
    CellPoints getCoverdTiles() const { return getBlock().getCells(); }

    bool canCollect(const ElementData* element) const;
    bool canAimed(const ElementData* element) const;            // also true for obstacles that need more hits to count
    void collect(const ElementData* element);                   // ignores a piece that doesn't count
    bool isFinished() const { return collected >= targetNum; }

private:
    CellBlock getBlock() const { return {getRow(), getCol(), height, width}; }

    TargetCollectType targetType = TargetCollectType(1);
    int targetNum = 1;
    int width = 1;
    int height = 1;
    int collected = 0;
    int collectOrder = 0;
};
