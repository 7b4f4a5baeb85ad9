#pragma once

#include <cstdint>

namespace lumaro2d {

class LMTableLayer;
class LMTableLayerCell;

// Provides the rows of a table. Row 0 is at the top.
class LMTableLayerDataSource {
public:
    virtual uint32_t tableLayerNumberOfRows(LMTableLayer* table) = 0;

    // Returns the cell for a row that comes into view: a new one, or one from `dequeueReusableCellWithIdentifier`.
    // Null leaves the row empty.
    virtual LMTableLayerCell* tableLayerCellForRow(LMTableLayer* table, uint32_t row) = 0;

    // A negative height for row 0 means that all rows have the table's row height.
    virtual float tableLayerHeightForRow(LMTableLayer* table, uint32_t row) = 0;

protected:
    ~LMTableLayerDataSource() = default;
};

}  // namespace lumaro2d

using lumaro2d::LMTableLayerDataSource;
