#pragma once

#include "engine/base/Geometry.h"
#include "engine/base/RefPtr.h"
#include "level/model/elements/Direction.h"

// One step of a path over the board: the cell, its position, and in which direction a piece passes a portal there.
class TilePos : public engine::Ref {
public:
    static TilePos* create(int row, int col) { return engine::finishCreate(new TilePos(row, col), true); }
    TilePos() = default;
    TilePos(int row, int col) : row(row), col(col) {}

    int getRow() const { return row; }
    void setRow(int value) { row = value; }
    int getCol() const { return col; }
    void setCol(int value) { col = value; }
    bool getIsPortal() const { return isPortal; }                       // one end of a portal between distant cells
    void setIsPortal(bool value) { isPortal = value; }
    const engine::Vec2& getPosition() const { return position; }        // in the layer that the path is used in
    void setPosition(const engine::Vec2& value) { position = value; }
    Direction getEnterDirection() const { return enterDirection; }      // of a piece that comes out of the portal
    void setEnterDirection(Direction value) { enterDirection = value; }
    Direction getExitDirection() const { return exitDirection; }        // of a piece that goes into the portal
    void setExitDirection(Direction value) { exitDirection = value; }

private:
    int row = 0;
    int col = 0;
    bool isPortal = false;
    engine::Vec2 position{0, 0};
    Direction enterDirection = kDirectionDown;
    Direction exitDirection = kDirectionDown;
};
