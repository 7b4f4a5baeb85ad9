#pragma once

namespace lumaro2d {

class LMTableLayer;

// Is told when a row of a table is tapped.
class LMTableLayerDelegate {
public:
    virtual void tableLayerDidSelectRow(LMTableLayer* table, int row) = 0;

protected:
    ~LMTableLayerDelegate() = default;
};

}  // namespace lumaro2d
