#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "level/model/config/TileTraits.h"

class SpecialRepairCfg;

// One cell of a page as a level defines it, written as a short code. "o43" is an ordinary cell whose pieces move right;
// "xr05xc031" is a cell where new pieces appear, with a portal to the cell (5, 3).
class TileCfg : public TileTraits {
public:
    static TileCfg* create();
    TileCfg();
    ~TileCfg() override;
    void initWithCode(const std::string& code);                 // fields that the code leaves out stay as they are
    std::string getCfgCode() const;

    // The other end of a portal: pieces come from the enter tile, or go to the exit tile.
    virtual int getEnterTileRow() const { return enterTileRow; }
    virtual void setEnterTileRow(int value) { enterTileRow = value; }
    virtual int getEnterTileCol() const { return enterTileCol; }
    virtual void setEnterTileCol(int value) { enterTileCol = value; }
    virtual int getExitTileRow() const { return exitTileRow; }
    virtual void setExitTileRow(int value) { exitTileRow = value; }
    virtual int getExitTileCol() const { return exitTileCol; }
    virtual void setExitTileCol(int value) { exitTileCol = value; }
    bool hasPortal() const;

    virtual SpecialRepairCfg* getSpecialRepairCfg() const { return specialRepair; }     // null for none
    virtual void setSpecialRepairCfg(SpecialRepairCfg* value);

    CandyColors& getInitCandyColors() { return colors; }
    const CandyColors& getInitCandyColors() const { return colors; }

private:
    int enterTileRow = -1;
    int enterTileCol = -1;
    int exitTileRow = -1;
    int exitTileCol = -1;
    engine::RefPtr<SpecialRepairCfg> specialRepair;
};
