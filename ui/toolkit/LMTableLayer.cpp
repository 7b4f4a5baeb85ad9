#include "ui/toolkit/LMTableLayer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/Touch.h"
#include "ui/toolkit/LMTableLayerDataSource.h"
#include "ui/toolkit/LMTableLayerDelegate.h"

using namespace engine;

namespace lumaro2d {

namespace {
constexpr float kMoveToCancel = 5;                  // points up or down after which a touch is no tap
}  // namespace

LMTableLayer::LMTableCellRowInfo* LMTableLayer::LMTableCellRowInfo::create(float top, float bottom) {
    auto* info = new LMTableCellRowInfo;
    info->top = top;
    info->bottom = bottom;
    return finishCreate(info, true);
}

LMTableLayer* LMTableLayer::create(const Size& size, LMTableLayerDataSource* dataSource) {
    return createRef<LMTableLayer>(size, dataSource);
}

bool LMTableLayer::init(const Size& size, LMTableLayerDataSource* newDataSource) {
    if (!LMScrollLayer::init(size, size)) return false;
    setDirection(Direction::Vertical);
    dataSource = newDataSource;
    return true;
}

void LMTableLayer::onEnter() {
    LMScrollLayer::onEnter();
    reloadData();
}

void LMTableLayer::setRowHeight(float height) {
    rowHeight = height > 0 ? height : 1;
    if (getParent()) reloadData();
}

void LMTableLayer::reloadData() {
    const bool wasEmpty = rowInfos.empty();
    measureRows();

    // A little taller than the visible area, so that a short list can be dragged too.
    const Size window = getBoundSize();
    const float height = rowInfos.empty() ? 0 : rowInfos.at(rowInfos.size() - 1)->bottom;
    container->setContentSize({window.width, std::max(height, window.height + 1)});
    if (wasEmpty || getContentOffset().y < minOffsetY()) container->setPosition({0, minOffsetY()});
    refreshVisibleCells(true);
    springBack();
}

void LMTableLayer::placeContainer() {
    LMScrollLayer::placeContainer();
    if (isRunning()) reloadData();
}

void LMTableLayer::measureRows() {
    rowInfos.clear();
    const uint32_t count = dataSource ? dataSource->tableLayerNumberOfRows(this) : 0;
    if (count == 0) return;
    const float firstHeight = dataSource->tableLayerHeightForRow(this, 0);
    float top = 0;
    for (uint32_t row = 0; row < count; ++row) {
        float height = rowHeight;
        if (firstHeight >= 0) height = row == 0 ? firstHeight : dataSource->tableLayerHeightForRow(this, row);
        auto* info = LMTableCellRowInfo::create(top, top + height);
        info->row = static_cast<int>(row);
        rowInfos.add(info);
        top = info->bottom;
    }
}

Vector<LMTableLayer::LMTableCellRowInfo*> LMTableLayer::getVisibleCellRowInfo() const {
    const float top = getContentOffset().y - minOffsetY();          // how far the list is scrolled down
    const float bottom = top + getBoundSize().height;
    const auto first = std::partition_point(rowInfos.begin(), rowInfos.end(),
                                            [top](const LMTableCellRowInfo* info) { return info->bottom <= top; });
    Vector<LMTableCellRowInfo*> visible;
    for (auto info = first; info != rowInfos.end() && (*info)->top <= bottom; ++info) visible.add(*info);
    return visible;
}

void LMTableLayer::refreshVisibleCells(bool reloadAll) {
    Map<int, LMTableLayerCell*> oldCells = std::exchange(visibleCells, {});
    if (reloadAll) reusableCells.clear();
    for (const LMTableCellRowInfo* info : getVisibleCellRowInfo()) {
        const bool stays = !reloadAll && oldCells.contains(info->row);
        LMTableLayerCell* cell = stays ? oldCells.at(info->row) : addCell(*info);
        if (cell) visibleCells.set(info->row, cell);
        if (stays) oldCells.remove(info->row);
    }
    reusableCells.clear();
    for (const auto& [row, cell] : oldCells) {
        reusableCells[cell->getReuseIdentifier()].add(cell);
        cell->removeFromParent();
    }
}

LMTableLayerCell* LMTableLayer::addCell(const LMTableCellRowInfo& info) {
    LMTableLayerCell* cell = dataSource ? dataSource->tableLayerCellForRow(this, info.row) : nullptr;
    if (!cell) return nullptr;
    cell->setPosition({0, getScrollSize().height - info.bottom});
    cell->setContentSize({getBoundSize().width, info.bottom - info.top});
    addChild(cell);
    return cell;
}

LMTableLayerCell* LMTableLayer::dequeueReusableCellWithIdentifier(const std::string& identifier) {
    const auto found = reusableCells.find(identifier);
    if (found == reusableCells.end() || found->second.empty()) return nullptr;
    LMTableLayerCell* cell = found->second.at(0);
    keepForThisFrame(cell);
    found->second.removeAt(0);
    return cell;
}

LMTableLayerCell* LMTableLayer::cellForRow(int row) const { return visibleCells.at(row); }

void LMTableLayer::scorollToRow(int row) {
    if (rowInfos.empty()) return;
    const LMTableCellRowInfo* info = rowInfos.at(std::clamp(row, 0, rowInfos.size() - 1));
    const float middle = getScrollSize().height - (info->top + info->bottom) / 2;
    setContentOffset({0, std::clamp(getBoundSize().height / 2 - middle, minOffsetY(), maxOffsetY())}, false);
}

void LMTableLayer::containerDidScroll() { refreshVisibleCells(false); }

bool LMTableLayer::onTouchBegan(Touch* touch, Event* event) {
    if (!LMScrollLayer::onTouchBegan(touch, event)) return false;
    releaseTouchedRow();
    for (const auto& [row, cell] : visibleCells) {
        if (!cell->containsWorldPoint(touch->getLocation())) continue;
        touchedRow = row;
        if (!cell->getIsSelected()) touchedCell = cell;
        cell->setSelected(true, true);
        break;
    }
    return true;
}

void LMTableLayer::onTouchMoved(Touch* touch, Event* event) {
    const float distance = touch->getLocation().y - touch->getStartLocation().y;
    if (isTracked(touch) && std::abs(distance) > kMoveToCancel) releaseTouchedRow();
    LMScrollLayer::onTouchMoved(touch, event);
}

void LMTableLayer::onTouchEnded(Touch* touch, Event* event) {
    if (isTracked(touch)) {
        if (delegate && touchedRow >= 0) delegate->tableLayerDidSelectRow(this, touchedRow);
        releaseTouchedRow();
    }
    LMScrollLayer::onTouchEnded(touch, event);
}

void LMTableLayer::onTouchCancelled(Touch* touch, Event* event) {
    if (isTracked(touch)) releaseTouchedRow();
    LMScrollLayer::onTouchCancelled(touch, event);
}

void LMTableLayer::onTouchesForgotten() {
    releaseTouchedRow();
    LMScrollLayer::onTouchesForgotten();
}

void LMTableLayer::releaseTouchedRow() {
    touchedRow = -1;
    if (const RefPtr<LMTableLayerCell> cell = std::exchange(touchedCell, nullptr)) cell->setSelected(false, true);
}

}  // namespace lumaro2d
