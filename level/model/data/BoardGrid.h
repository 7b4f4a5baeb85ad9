#pragma once

#include "engine/base/Ref.h"

class CheckpointData;

// The base of `TilesLayerData` and `ElementsLayerData`. It has the rectangle of the whole page ("max area") and that of
// the part that is being played ("current area"). The end row and column lie just outside of a rectangle.
class BoardGrid : public engine::Ref {
public:
    virtual int getTileRowBegin() const { return rowBegin; }
    virtual void setTileRowBegin(int value) { rowBegin = value; }
    virtual int getTileColBegin() const { return colBegin; }
    virtual void setTileColBegin(int value) { colBegin = value; }
    virtual int getTileRowEnd() const { return rowEnd; }
    virtual void setTileRowEnd(int value) { rowEnd = value; }
    virtual int getTileColEnd() const { return colEnd; }
    virtual void setTileColEnd(int value) { colEnd = value; }
    virtual int getCurStartRow() const { return curStartRow; }
    virtual void setCurStartRow(int value) { curStartRow = value; }
    virtual int getCurStartCol() const { return curStartCol; }
    virtual void setCurStartCol(int value) { curStartCol = value; }
    virtual int getCurEndRow() const { return curEndRow; }
    virtual void setCurEndRow(int value) { curEndRow = value; }
    virtual int getCurEndCol() const { return curEndCol; }
    virtual void setCurEndCol(int value) { curEndCol = value; }

    bool InMaxArea(int row, int col) const {
        return row >= rowBegin && row < rowEnd && col >= colBegin && col < colEnd;
    }
    bool InCurArea(int row, int col) const {
        return row >= curStartRow && row < curEndRow && col >= curStartCol && col < curEndCol;
    }

protected:
    void moveTo(const CheckpointData* checkpoint);

private:
    int rowBegin = 0;
    int colBegin = 0;
    int rowEnd = 9;
    int colEnd = 11;
    int curStartRow = 0;
    int curStartCol = 0;
    int curEndRow = 9;
    int curEndCol = 11;
};
