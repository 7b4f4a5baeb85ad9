#pragma once

#include "engine/base/RefPtr.h"
#include "ui/widgets/ScaleMenuItem.h"

class BuildingData;

// The button of a building in the choice of rooms. The selected one is lit and can't be pressed.
class BuildingItem : public ScaleMenuItem {
public:
    static BuildingItem* create(BuildingData* building, const Callback& callback);     // a null building is still to come
    ~BuildingItem() override;

    using ScaleMenuItem::init;
    bool init(BuildingData* building, const Callback& callback);

    void setSelected(bool selected) { setEnabled(!selected); }
    BuildingData* getBuildingData() const { return building; }

private:
    bool isLocked() const;                          // none of its rooms can be entered

    engine::RefPtr<BuildingData> building;
};
