#pragma once

#include "engine/base/RefPtr.h"
#include "engine/base/Vector.h"
#include "level/model/config/TilePos.h"

// A move that the player can make: from where to where, and the cells that light up for it.
class HintResult : public engine::Ref {
public:
    static HintResult* create() { return engine::finishCreate(new HintResult(), true); }

    bool isEmpty() const { return cells.empty(); }              // true when there is no move
    engine::Vector<TilePos*>& getAllHintElements() { return cells; }
    const engine::Vector<TilePos*>& getAllHintElements() const { return cells; }
    bool containPos(int row, int col) const;

    virtual TilePos* getStartPos() const { return start; }
    virtual void setStartPos(TilePos* value) { start = value; }
    virtual TilePos* getEndPos() const { return end; }          // null when a special piece is set off where it is
    virtual void setEndPos(TilePos* value) { end = value; }
    virtual bool getIsSpecial() const { return isSpecial; }     // it sets off special pieces instead of making a match
    virtual void setIsSpecial(bool value) { isSpecial = value; }

private:
    engine::RefPtr<TilePos> start;
    engine::RefPtr<TilePos> end;
    bool isSpecial = false;
    engine::Vector<TilePos*> cells;
};
