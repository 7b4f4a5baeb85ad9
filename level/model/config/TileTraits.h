#pragma once

#include "engine/base/Ref.h"
#include "level/model/config/CandyColors.h"
#include "level/model/config/LevelTypes.h"
#include "level/model/elements/Direction.h"

// The properties that a cell has both in the level's definition (`TileCfg`) and during play (`TileData`): its type, the
// direction in which pieces leave it, its conveyor belt, and how refills and shuffles treat it. Where a row and column
// name another cell, (-1, -1) means none.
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

    // The conveyor belt. It can jump between distant cells: pieces come from the enter tile, or go to the exit tile.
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
