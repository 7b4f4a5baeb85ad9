#pragma once

#include "engine/base/RefPtr.h"
#include "ui/widgets/ScaleMenuItem.h"

class BuildingData;

// The button of a building in the choice of rooms. The selected one is lit and can't be pressed.
class BuildingItem : public ScaleMenuItem {
public:
    // Without a building the button says "coming soon".
    static BuildingItem* create(BuildingData* building, const Callback& callback);
    ~BuildingItem() override;

    using ScaleMenuItem::init;
    bool init(BuildingData* building, const Callback& callback);

    void setSelected(bool selected) { setEnabled(!selected); }
    BuildingData* getBuildingData() const { return building; }

private:
    bool isLocked() const;                          // none of its rooms can be entered

    engine::RefPtr<BuildingData> building;
};
