#pragma once

#include "engine/base/Ref.h"
#include "level/model/config/CandyColors.h"
#include "level/model/config/LevelTypes.h"
#include "level/model/elements/Direction.h"

// What a level says about a cell that also holds during play: its kind, which way pieces leave it, its conveyor belt,
// and how refills and shuffles treat it. A cell given as (-1, -1) means none.
class TileTraits : public engine::Ref {
public:
    virtual TileType getTileType() const { return type; }
    virtual void setTileType(TileType value) { type = value; }
    virtual int getRow() const { return row; }
    virtual void setRow(int value) { row = value; }
    virtual int getCol() const { return col; }
    virtual void setCol(int value) { col = value; }
    virtual Direction getOutDirection() const { return outDirection; }      // anything but down makes it a wind tile
    virtual void setOutDirection(Direction value) { outDirection = value; }

    // The belt, and the cells from which and to which it jumps.
    virtual ConveyType getConveyType() const { return conveyType; }
    virtual void setConveyType(ConveyType value) { conveyType = value; }
    Direction getConveyDirection() const;                                   // kDirectionNone without a belt
    virtual int getEnterConveyTileRow() const { return enterConveyTileRow; }
    virtual void setEnterConveyTileRow(int value) { enterConveyTileRow = value; }
    virtual int getEnterConveyTileCol() const { return enterConveyTileCol; }
    virtual void setEnterConveyTileCol(int value) { enterConveyTileCol = value; }
    virtual int getExitConveyTileRow() const { return exitConveyTileRow; }
    virtual void setExitConveyTileRow(int value) { exitConveyTileRow = value; }
    virtual int getExitConveyTileCol() const { return exitConveyTileCol; }
    virtual void setExitConveyTileCol(int value) { exitConveyTileCol = value; }

    virtual bool getRefreshable() const { return refreshable; }             // shuffles may change the candy here
    virtual void setRefreshable(bool value) { refreshable = value; }
    virtual bool getUseOwnRepairRule() const { return useOwnRepairRule; }   // refills draw from the cell's own colours
    virtual void setUseOwnRepairRule(bool value) { useOwnRepairRule = value; }
    virtual bool getShowSpecialRepair() const { return showSpecialRepair; } // a mark shows which special piece comes in
    virtual void setShowSpecialRepair(bool value) { showSpecialRepair = value; }

protected:
    explicit TileTraits(TileType type) : type(type) {}

    CandyColors colors;

private:
    TileType type;
    int row = 0;
    int col = 0;
    Direction outDirection = kDirectionDown;
    ConveyType conveyType = kConveyNone;
    int enterConveyTileRow = -1;
    int enterConveyTileCol = -1;
    int exitConveyTileRow = -1;
    int exitConveyTileCol = -1;
    bool refreshable = true;
    bool useOwnRepairRule = false;
    bool showSpecialRepair = true;
};
