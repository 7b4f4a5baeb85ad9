#pragma once

namespace lumaro2d {

class LMTableLayer;

// Hears of taps on the rows of a table.
class LMTableLayerDelegate {
public:
    virtual void tableLayerDidSelectRow(LMTableLayer* table, int row) = 0;

protected:
    ~LMTableLayerDelegate() = default;
};

}  // namespace lumaro2d
