#pragma once

#include <functional>
#include <map>

#include "engine/scene/Node.h"

namespace lumaro2d {
class LMScrollLayer;
class LMScrollMenu;
}
class BuildingData;
class BuildingItem;

// The column of buildings in the choice of rooms.
class RoomBuildingLayer : public engine::Node {
public:
    static RoomBuildingLayer* create();
    bool init() override;

    // Called after a tap. The last button, "coming soon", has no building.
    std::function<void(BuildingItem*)> buildingCallback;

    int getSelectedBuildingID() const { return selectedID; }
    BuildingItem* getSelectedBuildingItem() const { return getBuildingItem(selectedID); }
    BuildingItem* getBuildingItem(int id) const;                    // null when there is none
    void selectBuilding(int id);

private:
    void addItems();
    void addItem(BuildingData* building);
    void buildingAction(BuildingItem* item);
    void scrollToSelected(bool animated);

    lumaro2d::LMScrollLayer* scroll = nullptr;                      // a child
    lumaro2d::LMScrollMenu* menu = nullptr;                         // a child of `scroll`
    std::map<int, BuildingItem*> items;                             // the buttons in the menu, by their building's id
    int selectedID = 1;
};
