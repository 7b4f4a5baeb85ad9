#pragma once

#include "ui/topbar/TopInfoNode.h"

class MainScrewBatteryItem;

// The top bar of the screw levels' map: the battery in the place of the lives, and the jewels.
class ScrewTopInfoNode : public TopInfoNode {
public:
    static ScrewTopInfoNode* create(const Callback& screwBatteryCallback, const Callback& jewelCallback);
    ScrewTopInfoNode();
    ~ScrewTopInfoNode() override;

    using TopInfoNode::init;
    bool init(const Callback& screwBatteryCallback, const Callback& jewelCallback);
    void refresh() override;

    MainScrewBatteryItem* getScrewBatteryItem() const { return screwBatteryItem; }
    engine::Node* getScrewBatteryIcon() const;

    // Where the battery and its icon are when the bar is fully in view, also while it is moving or hidden.
    engine::Vec2 getScrewBatteryItemPosInWorld() const;
    engine::Vec2 getScrewBatteryIconPosInWorld() const;

protected:
    std::vector<std::pair<CounterItem*, engine::Vec2>> getCounters() const override;

private:
    engine::RefPtr<MainScrewBatteryItem> screwBatteryItem;
    Callback screwBatteryCallback;
};
