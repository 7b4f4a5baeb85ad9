#pragma once

#include <cstdint>

namespace lumaro2d {

class LMTableLayer;
class LMTableLayerCell;

// Whoever knows the rows of a table. Rows count from 0 at the top.
class LMTableLayerDataSource {
public:
    virtual uint32_t tableLayerNumberOfRows(LMTableLayer* table) = 0;

    // For a row that comes into view; `dequeueReusableCellWithIdentifier` may have one. Null leaves the row empty.
    virtual LMTableLayerCell* tableLayerCellForRow(LMTableLayer* table, uint32_t row) = 0;

    // A negative height for row 0 means that all rows have the table's row height.
    virtual float tableLayerHeightForRow(LMTableLayer* table, uint32_t row) = 0;

protected:
    ~LMTableLayerDataSource() = default;
};

}  // namespace lumaro2d

using lumaro2d::LMTableLayerDataSource;
