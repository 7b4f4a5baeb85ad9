#include "ui/toolkit/LMTableLayer.h"

#include "tests/ui/ScrollStage.h"
#include "ui/toolkit/LMTableLayerDataSource.h"
#include "ui/toolkit/LMTableLayerDelegate.h"

using namespace engine;
using namespace lumaro2d;

namespace {
// Rows of 50 in a window 200 high, whose lower left corner is at (100, 100).
class TableLayer : public ScrollStage, public LMTableLayerDataSource, public LMTableLayerDelegate {
public:
    uint32_t tableLayerNumberOfRows(LMTableLayer*) override { return count; }
    float tableLayerHeightForRow(LMTableLayer*, uint32_t row) override {
        EXPECT_LT(row, count);
        return heights.empty() ? -1 : heights[row];
    }
    LMTableLayerCell* tableLayerCellForRow(LMTableLayer* asking, uint32_t row) override {
        LMTableLayerCell* cell = asking->dequeueReusableCellWithIdentifier("row");
        note((cell ? "again " : "new ") + std::to_string(row));
        return cell ? cell : LMTableLayerCell::create("row");
    }
    void tableLayerDidSelectRow(LMTableLayer*, int row) override { note("tap " + std::to_string(row)); }

protected:
    static constexpr Vec2 kTopRow{150, 280};

    void open() {
        table = LMTableLayer::create({200, 200}, this);
        table->setPosition({100, 100});
        table->setRowHeight(50);
        table->setDelegate(this);
        scene->addChild(table);
        wait(kFrame);
    }

    // The lower and upper end of a row on the screen.
    Vec2 getExtent(int row) const {
        const LMTableLayerCell* cell = table->cellForRow(row);
        if (!cell) return {-1, -1};
        return {cell->toWorld({0, 0}).y, cell->toWorld({0, cell->getContentSize().height}).y};
    }

    uint32_t count = 100;
    std::vector<float> heights;
    RefPtr<LMTableLayer> table;
};
}  // namespace

TEST_F(TableLayer, OnlyRowsInViewHaveCellsAndCellsAreUsedAgain) {
    open();
    EXPECT_EQ(takeEvents(), (Events{"new 0", "new 1", "new 2", "new 3", "new 4"}));
    EXPECT_EQ(getExtent(0), Vec2(250, 300));
    EXPECT_EQ(getExtent(3), Vec2(100, 150));

    table->setContentOffset(table->getContentOffset() + Vec2(0, 60), false);
    EXPECT_EQ(takeEvents(), Events{"new 5"});
    EXPECT_EQ(getExtent(5), Vec2(60, 110));
    EXPECT_FALSE(table->cellForRow(0));
    table->setContentOffset(table->getContentOffset() + Vec2(0, 50), false);
    EXPECT_EQ(takeEvents(), Events{"again 6"});
    EXPECT_EQ(getExtent(6), Vec2(60, 110));
    EXPECT_EQ(table->getChildrenCount(), 5);

    table->scorollToRow(50);
    EXPECT_EQ(getExtent(50), Vec2(175, 225));
    table->scorollToRow(99);
    EXPECT_EQ(getExtent(99), Vec2(100, 150));
}

TEST_F(TableLayer, RowsHaveTheHeightsThatTheyAreGiven) {
    count = 4;
    heights = {120, 30, 100, 80};
    open();
    EXPECT_EQ(getExtent(0), Vec2(180, 300));
    EXPECT_EQ(getExtent(1), Vec2(150, 180));
    EXPECT_EQ(getExtent(2), Vec2(50, 150));
    EXPECT_FALSE(table->cellForRow(3));
    table->scorollToRow(2);
    EXPECT_EQ(getExtent(2), Vec2(150, 250));
    EXPECT_EQ(getExtent(3), Vec2(70, 150));
}

TEST_F(TableLayer, ShortAndEmptyListsStandAtTheTop) {
    count = 0;
    open();
    EXPECT_EQ(table->getChildrenCount(), 0);
    count = 2;
    table->reloadData();
    EXPECT_EQ(getExtent(0), Vec2(250, 300));
    swipe(kTopRow, kTopRow + Vec2(0, 50), 0.1f);
    wait(1.5f);
    EXPECT_NEAR(getExtent(0).y, 301, 0.01f);        // a short list has one point to scroll, so that it can be dragged
}

TEST_F(TableLayer, AReloadKeepsThePlaceWhileThereAreRows) {
    open();
    table->scorollToRow(50);
    count = 90;
    const Vec2 place = table->getContentOffset();
    table->reloadData();
    EXPECT_EQ(table->getContentOffset(), place);
    EXPECT_EQ(getExtent(40), Vec2(175, 225));
    count = 10;
    table->reloadData();
    EXPECT_EQ(getExtent(0), Vec2(250, 300));

    table->setContentOffset(table->getContentOffset() - Vec2(0, 50), false);        // returns from beyond the edge
    wait(0.1f);
    table->reloadData();
    wait(1);
    EXPECT_EQ(getExtent(0), Vec2(250, 300));
}

TEST_F(TableLayer, ATapOnARowIsReported) {
    open();
    takeEvents();
    LMTableLayerCell* cell = table->cellForRow(0);
    finger(Phase::Began, kTopRow);
    EXPECT_TRUE(cell->getIsSelected());
    slide(kTopRow, kTopRow + Vec2(30, 4), 0.1f);
    finger(Phase::Ended, kTopRow);
    EXPECT_FALSE(cell->getIsSelected());
    EXPECT_EQ(takeEvents(), Events{"tap 0"});

    cell->setSelected(true, false);
    swipe(kTopRow, kTopRow, 0);
    EXPECT_TRUE(cell->getIsSelected());
    cell->setSelected(false, false);
    takeEvents();

    finger(Phase::Began, kTopRow);
    finger(Phase::Moved, kTopRow + Vec2(0, 6));
    EXPECT_FALSE(cell->getIsSelected());
    finger(Phase::Ended, kTopRow);
    finger(Phase::Began, kTopRow);
    finger(Phase::Cancelled, kTopRow);
    EXPECT_FALSE(cell->getIsSelected());
    EXPECT_EQ(takeEvents(), Events());
}

TEST_F(TableLayer, ASelectedRowShowsItsBackground) {
    open();
    LMTableLayerCell* cell = table->cellForRow(1);
    Node* background = Node::create();
    background->setOpacity(100);
    cell->setSelectedBGNode(background);
    EXPECT_EQ(background->getOpacity(), 0);
    cell->setSelected(true, true);
    wait(0.3f);
    EXPECT_NEAR(background->getOpacity(), 55, 10);
    cell->setSelected(true, false);
    EXPECT_EQ(background->getOpacity(), 100);
    cell->setSelectedBGNode(nullptr);
    EXPECT_FALSE(background->getParent());
}
