#pragma once

#include <string>

#include "engine/base/RefPtr.h"
#include "level/model/config/TileTraits.h"

class SpecialRepairCfg;

// What a level says about one cell of a page. "o43" is an ordinary cell whose pieces move right; "xr05xc031" lets
// pieces in and passes them on to the cell (5, 3).
class TileCfg : public TileTraits {
public:
    static TileCfg* create();
    TileCfg();
    ~TileCfg() override;
    void initWithCode(const std::string& code);                 // fields that the code leaves out stay as they are
    std::string getCfgCode() const;

    // The cells from which and to which a portal passes pieces.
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
