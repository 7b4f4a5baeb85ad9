#pragma once

#include "engine/base/RefPtr.h"
#include "services/config/GameTypes.h"
#include "services/save/BoosterData.h"

class ScrewPropCfg;

// What the player owns of one booster of the screw mode.
class ScrewPropData : public BoosterData {
public:
    ScrewPropData();
    explicit ScrewPropData(ScrewBoostID id);
    ~ScrewPropData() override;
    static ScrewPropData* create(ScrewBoostID id);

    ScrewBoostID getScrewBoostID() const { return ScrewBoostID(getID()); }
    ScrewPropCfg* getScrewPropCfg();            // null for a booster without configuration
    int getUnlockLevel();
    int getPrice();                             // jewels

private:
    void dropConfiguration() override;

    engine::RefPtr<ScrewPropCfg> cfg;           // fetched when first needed
};
