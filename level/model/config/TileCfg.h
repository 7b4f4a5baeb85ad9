#pragma once

#include <string>

#include "board/rules/Direction.h"
#include "engine/base/RefPtr.h"
#include "level/model/config/CandyColors.h"
#include "level/model/config/LevelTypes.h"

class SpecialRepairCfg;

// What a level says about one cell of a page. "o43" is an ordinary cell whose pieces move right; "xr05xc031" lets pieces
// in and passes them on to the cell (5, 3). A cell given as (-1, -1) means none.
class TileCfg : public engine::Ref {
public:
    static TileCfg* create();
    TileCfg();
    ~TileCfg() override;
    void initWithCode(const std::string& code);                 // what the code leaves out stays as it is
    std::string getCfgCode() const;

    virtual TileType getTileType() const { return type; }
    virtual void setTileType(TileType value) { type = value; }
    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual Direction getOutDirection() const { return outDirection; }      // where pieces move on; not down: a wind tile
    virtual void setOutDirection(Direction value) { outDirection = value; }

    // The cells from which and to which a portal passes pieces.
    virtual int getEnterTileRow() const { return enterTileRow; }
    virtual void setEnterTileRow(int value) { enterTileRow = value; }
    virtual int getEnterTileCol() const { return enterTileCol; }
    virtual void setEnterTileCol(int value) { enterTileCol = value; }
    virtual int getExitTileRow() const { return exitTileRow; }
    virtual void setExitTileRow(int value) { exitTileRow = value; }
    virtual int getExitTileCol() const { return exitTileCol; }
    virtual void setExitTileCol(int value) { exitTileCol = value; }

    virtual bool getShowSpecialRepair() const { return showSpecialRepair; }
    virtual void setShowSpecialRepair(bool value) { showSpecialRepair = value; }
    virtual ConveyType getConveyType() const { return conveyType; }
    virtual void setConveyType(ConveyType value) { conveyType = value; }

    // The same for the jumps of a conveyor belt.
    virtual int getEnterConveyTileRow() const { return enterConveyTileRow; }
    virtual void setEnterConveyTileRow(int value) { enterConveyTileRow = value; }
    virtual int getEnterConveyTileCol() const { return enterConveyTileCol; }
    virtual void setEnterConveyTileCol(int value) { enterConveyTileCol = value; }
    virtual int getExitConveyTileRow() const { return exitConveyTileRow; }
    virtual void setExitConveyTileRow(int value) { exitConveyTileRow = value; }
    virtual int getExitConveyTileCol() const { return exitConveyTileCol; }
    virtual void setExitConveyTileCol(int value) { exitConveyTileCol = value; }

    virtual bool getRefreshable() const { return refreshable; }             // refills bring pieces here
    virtual void setRefreshable(bool value) { refreshable = value; }
    virtual bool getUseOwnRepairRule() const { return useOwnRepairRule; }   // they draw from the cell's own colours
    virtual void setUseOwnRepairRule(bool value) { useOwnRepairRule = value; }
    virtual SpecialRepairCfg* getSpecialRepairCfg() const { return specialRepair; }     // null for none
    virtual void setSpecialRepairCfg(SpecialRepairCfg* value);

    CandyColors& getInitCandyColors() { return initCandyColors; }
    const CandyColors& getInitCandyColors() const { return initCandyColors; }

    bool hasPortal() const;

private:
    CandyColors initCandyColors;
    TileType type = kTileNone;
    int row = 0;
    int col = 0;
    Direction outDirection = kDirectionDown;
    int enterTileRow = -1;
    int enterTileCol = -1;
    int exitTileRow = -1;
    int exitTileCol = -1;
    bool showSpecialRepair = true;
    ConveyType conveyType = kConveyNone;
    int enterConveyTileRow = -1;
    int enterConveyTileCol = -1;
    int exitConveyTileRow = -1;
    int exitConveyTileCol = -1;
    bool refreshable = true;
    bool useOwnRepairRule = false;
    engine::RefPtr<SpecialRepairCfg> specialRepair;
};
