#pragma once

#include "level/model/elements/CellList.h"
#include "level/model/elements/ClearableElementData.h"
#include "level/model/elements/ElementCfg.h"

// Louvers in a level: "0102|0103|0203|17" covers a chain of three cells.
class LouversCfg : public ElementCfg {
public:
    std::string getCfgCode() const override;
    void initWithCode(const std::string& code) override;

    const CellList& getCoveredTiles() const { return chain; }
    bool isCovered(int row, int col) const { return chain.has(row, col); }
    void addCoveredTilePos(int row, int col) { chain.appendOnce(row, col); }
    void removeCoveredTilePos(int row, int col) { chain.removeCell(row, col); }
    void removeCoveredFromTilePos(int row, int col);            // removes the cells after that one in the chain

private:
    CellList chain;
};

// What one hit on louvers did: the cell that it uncovered, if any.
class LouversClearResult : public engine::Ref {
public:
    static LouversClearResult* create() { return engine::createRef<LouversClearResult>(); }
    static LouversClearResult* create(TilePos* uncovered);
    bool init() { return true; }

    virtual bool getIsClear() const { return isClear; }
    virtual void setIsClear(bool value) { isClear = value; }
    virtual int getClearRow() const { return row; }
    virtual void setClearRow(int value) { row = value; }
    virtual int getClearCol() const { return col; }
    virtual void setClearCol(int value) { col = value; }

private:
    bool isClear = false;
    int row = 0;
    int col = 0;
};

// A blind over a chain of cells. A hit, wherever it lands, rolls it back by one cell from the end of the chain.
class LouversData : public ClearableElementData {
public:
    static LouversData* create(LouversCfg* cfg) { return createWithCfg<LouversData>(cfg); }
    LouversData() : ElementData(kElementLouvers) { setCanClearByNearMatch(true); }
    void initWithCfg(LouversCfg* cfg);

    TargetCollectType getGoal() const override { return kTargetLouvers; }
    bool countsNow() const override { return chain.size() < 2; }        // goals ask before the last cell is uncovered

    virtual TilePos* getLastClearPos() const { return lastClearPos; }   // null before the first hit
    virtual void setLastClearPos(TilePos* value) { lastClearPos = value; }

    bool isCovered(int row, int col) const { return chain.has(row, col); }
    const CellList& getCoveredTiles() const { return chain; }

    LouversClearResult* clear();                                // one hit; it has no effect while the blind is rolling
    engine::Vector<LouversClearResult*> clearCompletely();      // one result for each cell; the chain stays as it is

private:
    CellList chain;
    engine::RefPtr<TilePos> lastClearPos;
};
