#pragma once

#include "engine/base/RefPtr.h"

// Stand-in with what the services need of this class, until its owner writes it.
class TilePos : public engine::Ref {
public:
    static TilePos* create(int row, int col) {
        auto* pos = new TilePos();
        pos->row = row;
        pos->col = col;
        return engine::finishCreate(pos, true);
    }
    int getRow() const { return row; }
    int getCol() const { return col; }

private:
    int row = 0, col = 0;
};
