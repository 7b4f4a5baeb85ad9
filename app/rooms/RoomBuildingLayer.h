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

    std::function<void(BuildingItem*)> buildingCallback;            // after a tap, also on the one that promises more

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
    lumaro2d::LMScrollMenu* menu = nullptr;                         // holds the buttons, like the next
    std::map<int, BuildingItem*> items;                             // by building
    int selectedID = 1;
};
