#pragma once

#include <string>

#include "engine/base/Map.h"
#include "ui/toolkit/LMScrollLayer.h"
#include "ui/toolkit/LMTableLayerCell.h"

namespace lumaro2d {

class LMTableLayerDataSource;
class LMTableLayerDelegate;

// A vertical list of any length. Only visible rows have cells. The data source creates a new cell for a row, or reuses
// one that has just left the view.
class LMTableLayer : public LMScrollLayer {
public:
    // The extent of a row, in points from the top of the content downwards.
    struct LMTableCellRowInfo : engine::Ref {
        static LMTableCellRowInfo* create(float top, float bottom);

        float top = 0, bottom = 0;
        int row = 0;
    };

    static LMTableLayer* create(const engine::Size& size, LMTableLayerDataSource* dataSource = nullptr);
    using LMScrollLayer::init;
    bool init(const engine::Size& size) override { return init(size, nullptr); }
    virtual bool init(const engine::Size& size, LMTableLayerDataSource* dataSource);

    // The table doesn't own them: set null before they are destroyed.
    void setDataSource(LMTableLayerDataSource* newDataSource) { dataSource = newDataSource; }
    LMTableLayerDataSource* getDataSource() const { return dataSource; }
    void setDelegate(LMTableLayerDelegate* newDelegate) { delegate = newDelegate; }
    LMTableLayerDelegate* getDelegate() const { return delegate; }

    // The height of rows for which the data source gives no height, by default 44. 0 or less counts as 1.
    void setRowHeight(float height);
    float getRowHeight() const { return rowHeight; }

    // Asks the data source for everything again, as entering the scene does.
    void reloadData();

    // Returns a cell that has just left the view, for use in a new row. Null if there is none with this identifier.
    LMTableLayerCell* dequeueReusableCellWithIdentifier(const std::string& identifier);

    LMTableLayerCell* cellForRow(int row) const;            // null when out of view

    // Brings a row to the middle of the visible area, as far as the edges allow.
    void scorollToRow(int row);

    // Makes the cells that have come into view, or all of them anew.
    void refreshVisibleCells(bool reloadAll);
    engine::Vector<LMTableCellRowInfo*> getVisibleCellRowInfo() const;

    void onEnter() override;
    bool onTouchBegan(engine::Touch* touch, engine::Event* event) override;
    void onTouchMoved(engine::Touch* touch, engine::Event* event) override;
    void onTouchEnded(engine::Touch* touch, engine::Event* event) override;
    void onTouchCancelled(engine::Touch* touch, engine::Event* event) override;
    void onTouchesForgotten() override;

protected:
    void containerDidScroll() override;
    void placeContainer() override;

private:
    void measureRows();
    LMTableLayerCell* addCell(const LMTableCellRowInfo& info);      // null when the data source gives none
    void releaseTouchedRow();

    float rowHeight = 44;
    LMTableLayerDataSource* dataSource = nullptr;
    LMTableLayerDelegate* delegate = nullptr;
    engine::Vector<LMTableCellRowInfo*> rowInfos;           // one for each row
    engine::Map<int, LMTableLayerCell*> visibleCells;       // by row
    std::map<std::string, engine::Vector<LMTableLayerCell*>> reusableCells;     // by identifier

    int touchedRow = -1;
    engine::RefPtr<LMTableLayerCell> touchedCell;           // the cell that is selected only while touched, if any
};

}  // namespace lumaro2d
