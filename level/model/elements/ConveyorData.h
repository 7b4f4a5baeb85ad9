#pragma once

#include "engine/base/RefPtr.h"
#include "level/model/elements/CellList.h"

// One conveyor belt of a page: its cells in running order, each once.
class ConveyorData : public engine::Ref {
public:
    static ConveyorData* create() { return engine::createRef<ConveyorData>(); }
    bool init() { return true; }

    void addPos(int row, int col) { cells.appendOnce(row, col); }
    bool hasPos(int row, int col) const { return cells.has(row, col); }
    TilePos* getTilePos(int row, int col) const { return cells.at(cells.find(row, col)); }     // null if not on it
    const CellList& getAllPos() const { return cells; }

private:
    CellList cells;
};
